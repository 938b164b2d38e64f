import { scrollerOf } from './scrollerOf'

export type Part = { from: number; to: number }

/** What is seen of an element, in points from its upper edge. */
export function visiblePartOf(element: Element): Part {
  const box = scrollerOf(element).getBoundingClientRect()
  const { top } = element.getBoundingClientRect()
  // A bar that stays above what scrolls beneath it tells its height to all inside.
  const covered = Number.parseFloat(getComputedStyle(element).getPropertyValue('--covered-top')) || 0
  return { from: Math.max(box.top, 0) + covered - top, to: Math.min(box.bottom, window.innerHeight) - top }
}
