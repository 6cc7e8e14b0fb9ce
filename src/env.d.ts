declare module 'virtual:page-files' {
  const files: Record<string, (() => Promise<{ default: import('vue').Component }>) | undefined>
  export default files
  /** the pages to which a page leads, the nearest first; known in the built app only */
  export const links: Record<string, string[] | undefined>
}

declare module '@vant/touch-emulator'
