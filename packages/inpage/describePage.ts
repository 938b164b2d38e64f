/*
 * Reports the page's title and icon once the document is parsed, then again as its head changes.
 */
import type { PageReport } from '@bridge/siteView'

/** Tells the page's name and mark, whenever they change. */
export function describePage(tell: (report: PageReport) => void): void {
  let last = ''
  const describe = () => {
    const link = document.querySelector<HTMLLinkElement>('link[rel~="icon"]')
    // `href` is already absolute. A page without a host gets an empty icon.
    const icon = link?.href || (location.host && `${location.origin}/favicon.ico`)
    const report: PageReport = { kind: 'described', title: document.title, icon }
    const text = JSON.stringify(report)
    // Many head changes touch neither title nor icon; comparing the JSON keeps those quiet.
    if (text === last) return
    last = text
    tell(report)
  }
  document.addEventListener('DOMContentLoaded', () => {
    describe()
    const changes = { subtree: true, childList: true, characterData: true, attributeFilter: ['href', 'rel'] }
    if (document.head) new MutationObserver(describe).observe(document.head, changes)
  })
}
