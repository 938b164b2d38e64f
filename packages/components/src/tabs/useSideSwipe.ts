import { useEffect, useEffectEvent, type RefObject } from 'react'
import { hostElementOf } from '../overlay/hostElementOf'

type SideSwipe = {
  area: RefObject<unknown>
  /** Points that a finger goes sideways before it counts as a swipe. */
  slack: number
  isEnabled: boolean
  onBegin: () => void
  onMove: (way: number) => void
  /** `reach` is where the finger would be a moment later at its last speed. */
  onEnd: (reach: number) => void
}

const lookAheadMs = 120

/** Sliders and boxes that scroll sideways have their swipes to themselves. */
function isTaken(from: EventTarget | null, area: Element): boolean {
  if (!(from instanceof Element) || from === area) return false
  const { overflowX } = getComputedStyle(from)
  if (
    from.matches('[role="slider"], input') ||
    (from.scrollWidth > from.clientWidth && /auto|scroll/.test(overflowX))
  )
    return true
  return isTaken(from.parentElement, area)
}

/** Follows a finger that moves sideways over an area; what moves up or down is left to scrolling. */
export function useSideSwipe(props: SideSwipe): void {
  const { area, isEnabled } = props
  const handlers = useEffectEvent(() => props)

  useEffect(() => {
    const element = hostElementOf(area)
    if (!element || !isEnabled) return undefined
    let state: 'idle' | 'undecided' | 'swiping' = 'idle'
    let from = { x: 0, y: 0 }
    let last = { x: 0, at: 0, speed: 0 }

    const begin = (event: TouchEvent) => {
      const { clientX: x, clientY: y } = event.touches[0]
      state = event.touches.length === 1 && !isTaken(event.target, element) ? 'undecided' : 'idle'
      from = { x, y }
      last = { x, at: event.timeStamp, speed: 0 }
    }
    const move = (event: TouchEvent) => {
      if (state === 'idle') return
      const { clientX: x, clientY: y } = event.touches[0]
      if (state === 'undecided') {
        const [side, up] = [Math.abs(x - from.x), Math.abs(y - from.y)]
        if (side < handlers().slack && up < handlers().slack) return
        state = side > up && event.cancelable && !event.defaultPrevented ? 'swiping' : 'idle'
        if (state === 'idle') return
        from = { x, y }
        handlers().onBegin()
      }
      event.preventDefault()
      last = { x, at: event.timeStamp, speed: (x - last.x) / Math.max(event.timeStamp - last.at, 1) }
      handlers().onMove(x - from.x)
    }
    const end = () => {
      if (state === 'swiping') handlers().onEnd(last.x - from.x + last.speed * lookAheadMs)
      state = 'idle'
    }

    const watch = new AbortController()
    const options = { signal: watch.signal }
    element.addEventListener('touchstart', begin, { ...options, passive: true })
    element.addEventListener('touchmove', move, { ...options, passive: false })
    element.addEventListener('touchend', end, options)
    element.addEventListener('touchcancel', end, options)
    return () => watch.abort()
  }, [area, isEnabled])
}
