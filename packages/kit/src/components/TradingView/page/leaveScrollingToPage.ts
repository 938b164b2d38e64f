/** Shorter moves may still be a tap. */
const leastDistance = 4
/** Whoever rests a finger on the chart reads it, and then follows its line in any direction. */
const restMs = 240

/** The chart takes all movements for itself. Where it fills a phone's window, nobody could scroll past it. */
export function leaveScrollingToPage(): void {
  let start = { x: 0, y: 0, time: 0 }
  let isScrolling: boolean | undefined
  const options = { capture: true, passive: true }
  window.addEventListener(
    'touchstart',
    ({ touches, timeStamp: time }) => {
      start = { x: touches[0].clientX, y: touches[0].clientY, time }
      isScrolling = touches.length > 1 ? false : undefined
    },
    options,
  )
  window.addEventListener(
    'touchmove',
    (event) => {
      const [x, y] = [event.touches[0].clientX - start.x, event.touches[0].clientY - start.y].map(Math.abs)
      if (isScrolling === undefined && x + y >= leastDistance) {
        isScrolling = y > x && event.timeStamp - start.time < restMs
      }
      // The chart still has to see it, or it would take the end of the touch for a tap.
      if (isScrolling) event.preventDefault = () => undefined
    },
    options,
  )
}
