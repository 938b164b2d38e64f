/*
 * Copies a box's scroll offset into one Animated.Value, which stays the same object for the
 * component's life.
 */
import { useEffect, useState, type RefObject } from 'react'
import { Animated } from 'react-native'
import { hostElementOf } from '../overlay/hostElementOf'

/** Follows a box's scrolling without rendering anything. */
export function useScrollPosition(scroller: RefObject<unknown>): Animated.Value {
  const [position] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const box = hostElementOf(scroller)
    // Runs on scroll events only, so the value is 0 until the first one.
    const tell = () => position.setValue(box?.scrollTop ?? 0)
    box?.addEventListener('scroll', tell, { passive: true })
    return () => box?.removeEventListener('scroll', tell)
  }, [scroller, position])
  return position
}
