/** Says what a page is about to whoever passes its address on: a browser's tab, a chat that shows links as cards. */
export function describeWebPage(title: string, content: string, image: string) {
  document.title = title
  for (const [name, value] of Object.entries({ 'description': content, 'og:title': title, 'og:description': content, 'og:image': image })) {
    const known = document.head.querySelector<HTMLMetaElement>(`meta[name="${name}"]`)
    const tag = known ?? document.head.appendChild(document.createElement('meta'))
    Object.assign(tag, { name, content: value })
  }
}
