/** Sets the title, description and picture that browsers and chats show for a link to this page. */
export function describeWebPage(title: string, content: string, image: string) {
  document.title = title
  const tags = [['name', 'description', content], ['property', 'og:title', title], ['property', 'og:description', content], ['property', 'og:image', image]] as const
  for (const [key, name, value] of tags) {
    const tag = document.head.querySelector(`meta[${key}="${name}"]`) ?? document.head.appendChild(document.createElement('meta'))
    tag.setAttribute(key, name)
    tag.setAttribute('content', value)
  }
}
