declare module 'virtual:page-files' {
  const files: Record<string, (() => Promise<{ default: import('vue').Component }>) | undefined>
  export default files
}

declare module '@vant/touch-emulator'
