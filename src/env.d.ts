declare module 'virtual:page-files' {
  const files: Record<string, (() => Promise<{ default: import('vue').Component }>) | undefined>
  export default files
  /** the pages that each page links to; empty in development */
  export const links: Record<string, string[] | undefined>
}
