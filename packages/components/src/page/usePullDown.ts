/*
 * Turns touches on a scrolling box into a pull that draws the indicator down. A touch at the top
 * sets the starting point, each move derives the pull from it, and the end clears both and tells
 * the owner if the pull was long enough.
 */
import { useEffect, useEffectEvent, type RefObject } from 'react'
import { hostElementOf } from '../overlay/hostElementOf'

type PullDown = {
  /** What comes into sight; it stands in the scrolling box itself. */
  indicator: RefObject<unknown>
  isEnabled: boolean
  onPulled: () => void
}

const slack = 8
const farthest = 80
/**
 * Moves count half after the slack: a finger that goes 120px gives (120 - 8) / 2 = 56, just
 * enough. From 168px on the pull stays at 80.
 */
const neededPull = 56

/** Tells when a finger has drawn a scrolling box down beyond its beginning. */
export function usePullDown({ indicator, isEnabled, onPulled }: PullDown): void {
  // Calls the latest onPulled without the listeners being set anew at each render.
  const tell = useEffectEvent(onPulled)

  useEffect(() => {
    const element = hostElementOf(indicator)
    const scroller = element?.parentElement
    if (!element || !scroller || !isEnabled) return undefined
    let from: number | undefined
    let pull = 0

    const draw = () => {
      element.style.transition = pull ? 'none' : ''
      element.style.opacity = pull ? '1' : ''
      element.style.transform = pull ? `translateY(${pull}px)` : ''
    }
    const begin = ({ touches, target }: TouchEvent) => {
      // A thumb that moves a slider goes in a bow.
      const isTaken = target instanceof Element && target.matches('input[type=range]')
      from = scroller.scrollTop <= 0 && touches.length === 1 && !isTaken ? touches[0].clientY : undefined
    }
    const move = (event: TouchEvent) => {
      if (from === undefined || event.defaultPrevented) return
      const way = event.touches[0].clientY - from - slack
      // Who scrolls down first goes on scrolling.
      if (pull === 0 && (way < -slack || !event.cancelable)) from = undefined
      if (from === undefined || (way <= 0 && pull === 0)) return
      event.preventDefault()
      pull = Math.min(Math.max(way, 0) / 2, farthest)
      draw()
    }
    const end = () => {
      const isPulled = pull >= neededPull
      pull = 0
      from = undefined
      draw()
      if (isPulled) tell()
    }

    const watch = new AbortController()
    const options = { signal: watch.signal }
    scroller.addEventListener('touchstart', begin, { ...options, passive: true })
    // Not passive, or preventDefault would be ignored and the box would scroll along with the
    // pull.
    scroller.addEventListener('touchmove', move, { ...options, passive: false })
    scroller.addEventListener('touchend', end, options)
    scroller.addEventListener('touchcancel', end, options)
    return () => watch.abort()
  }, [indicator, isEnabled])
}
