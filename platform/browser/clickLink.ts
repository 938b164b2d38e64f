/**
 * Clicks a new anchor without adding it to the page.
 */
export function clickLink(
  attributes: Partial<Pick<HTMLAnchorElement, 'href' | 'download' | 'target' | 'rel'>>,
) {
  const link = Object.assign(document.createElement('a'), attributes)
  link.click()
}
