import { scrollerOf } from './scrollerOf'

export type Part = { from: number; to: number }

/** What is seen of an element, in points from its upper edge. */
export function visiblePartOf(element: Element): Part {
  const scroller = scrollerOf(element)
  const box = scroller.getBoundingClientRect()
  // A box that scrolls may still be on its way into the window, in a sheet. One that doesn't is as long as its rows.
  const isScrolling = scroller !== document.documentElement && scroller.scrollHeight > scroller.clientHeight
  const upper = isScrolling ? box.top : Math.max(box.top, 0)
  const lower = isScrolling ? box.bottom : Math.min(box.bottom, window.innerHeight)
  const { top, width } = element.getBoundingClientRect()
  // A panel that still grows into its place draws all of it smaller than it is laid out.
  const scale = width / element.clientWidth || 1
  // A bar that stays above what scrolls beneath it tells its height to all inside.
  const covered = Number.parseFloat(getComputedStyle(element).getPropertyValue('--covered-top')) || 0
  return { from: (upper - top) / scale + covered, to: (lower - top) / scale }
}
