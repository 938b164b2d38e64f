/** What scrolls around an element. */
export function findScrollArea(element: HTMLElement): HTMLElement | undefined {
  // Starts at the parent, so an element that scrolls itself isn't its own answer.
  let area = element.parentElement
  while (area && !/auto|scroll/.test(getComputedStyle(area).overflowY)) area = area.parentElement
  return area ?? undefined
}
