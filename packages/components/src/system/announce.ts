/** Who goes through the page later would take it for something that still holds. */
const staysMs = 7000

let region: HTMLElement | undefined

/** Has a screen reader tell what changes away from the focus. */
export function announce(text: string): void {
  if (!region) {
    region = document.createElement('div')
    region.ariaLive = 'polite'
    Object.assign(region.style, { position: 'fixed', width: '1px', height: '1px', overflow: 'hidden' })
    document.body.append(region)
  }
  const news = document.createElement('span')
  news.role = 'img'
  // As a name, for it isn't to be found or selected as a text of the page.
  news.ariaLabel = text
  region.replaceChildren()
  // A region isn't heard until it has stood there for a moment.
  setTimeout(() => region?.replaceChildren(news), 100)
  setTimeout(() => news.remove(), staysMs)
}
