/*
 * Recognises an upward swipe from pointer events, for a component that spreads the returned
 * handlers.
 */
import { useRef } from 'react'
import type { PointerEvent } from 'react-native'

const distance = 24

/** Sends away what came from the upper edge. */
export function useSwipeUp(onSwipe: () => void) {
  const from = useRef<number>(undefined)
  return {
    onPointerDown: (event: PointerEvent) => {
      from.current = event.nativeEvent.clientY
    },
    onPointerMove: (event: PointerEvent) => {
      // A press at 300 counts as a swipe from 276 upwards.
      if (from.current === undefined || from.current - event.nativeEvent.clientY < distance) return
      // Forgetting the start lets one press fire once.
      from.current = undefined
      onSwipe()
    },
    onPointerUp: () => {
      from.current = undefined
    },
  }
}
