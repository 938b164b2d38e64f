import { useEffect, useEffectEvent, type RefObject } from 'react'
import { hostElementOf } from './hostElementOf'

type SheetDrag = {
  sheet: RefObject<unknown>
  isEnabled: boolean
  /** The greatest height in points that it may be drawn up to. */
  highest: () => number
  /** The height that is still seen, as it would be a moment later at the finger's last speed. */
  onRelease: (visibleHeight: number) => void
}

const slack = 6
const lookAheadMs = 120
/** A finger that rested before it let go doesn't throw the sheet. */
const restMs = 40

const isScrolled = (from: Element, within: Element): boolean =>
  from.scrollTop > 0 ||
  (from !== within && from.parentElement !== null && isScrolled(from.parentElement, within))

/** Lets a finger, or the mouse on the grip, move a sheet. What it holds scrolls first. */
export function useSheetDrag({ sheet, isEnabled, highest, onRelease }: SheetDrag): void {
  const release = useEffectEvent(onRelease)
  const limit = useEffectEvent(highest)

  useEffect(() => {
    const element = hostElementOf(sheet)
    if (!element || !isEnabled) return undefined
    let from = 0
    let height = 0
    let last = { y: 0, at: 0, speed: 0 }
    let state: 'idle' | 'undecided' | 'dragging' = 'idle'

    const begin = (y: number) => {
      state = 'undecided'
      from = y
      height = element.offsetHeight
      last = { y, at: performance.now(), speed: 0 }
    }
    const move = (y: number) => {
      const now = performance.now()
      last = { y, at: now, speed: (y - last.y) / Math.max(now - last.at, 1) }
      const down = y - from
      element.style.transition = 'none'
      element.style.transform = `translateY(${Math.max(down, 0)}px)`
      element.style.height = down < 0 ? `${Math.min(height - down, Math.max(limit(), height))}px` : ''
    }
    const end = () => {
      if (state === 'dragging') {
        const { style } = element
        style.transition = style.transform = style.height = ''
        const speed = performance.now() - last.at < restMs ? last.speed : 0
        release(height - (last.y - from) - speed * lookAheadMs)
      }
      state = 'idle'
    }

    const onTouchMove = (event: TouchEvent) => {
      const { clientY } = event.touches[0]
      if (state === 'undecided' && Math.abs(clientY - from) > slack) {
        const target = event.target instanceof Element ? event.target : element
        const canMove = clientY > from ? !isScrolled(target, element) : limit() > height
        state = canMove && event.cancelable && !target.matches('input[type=range]') ? 'dragging' : 'idle'
      }
      if (state !== 'dragging') return
      event.preventDefault()
      move(clientY)
    }
    const onMouseDown = (event: MouseEvent) => {
      if (!(event.target instanceof Element) || !event.target.closest('[data-grip]')) return
      event.preventDefault()
      begin(event.clientY)
      state = 'dragging'
      const watch = new AbortController()
      window.addEventListener('mousemove', (moved) => move(moved.clientY), { signal: watch.signal })
      window.addEventListener('mouseup', () => (watch.abort(), end()), { signal: watch.signal })
    }

    const watch = new AbortController()
    const options = { signal: watch.signal }
    element.addEventListener('touchstart', (event) => begin(event.touches[0].clientY), {
      ...options,
      passive: true,
    })
    element.addEventListener('touchmove', onTouchMove, { ...options, passive: false })
    element.addEventListener('touchend', end, options)
    element.addEventListener('touchcancel', end, options)
    element.addEventListener('mousedown', onMouseDown, options)
    return () => watch.abort()
  }, [sheet, isEnabled])
}
