/**
 * Types the user signature request; the empty export makes this a module, so the block below
 * extends '../operation' instead of declaring it anew.
 */
export {}

declare module '../operation' {
  interface Operations {
    'GET hierarchicalsystem/Tencent/getUserSig': { answers: string }
  }
}
