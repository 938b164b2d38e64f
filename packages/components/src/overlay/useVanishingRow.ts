import { useCallback, useLayoutEffect, useRef } from 'react'
import { shieldSecondPress } from './shieldSecondPress'

/**
 * For a row that its own button takes away: the rows after it move up then, each to where another one was about to be
 * pressed. Call what this returns at the press, and once more with `false` if the row stays.
 */
export function useVanishingRow(): (vanishes: boolean) => void {
  const isPressed = useRef(false)
  useLayoutEffect(
    () => () => {
      if (isPressed.current) shieldSecondPress({ isColumn: true })
    },
    [],
  )
  return useCallback((vanishes) => {
    isPressed.current = vanishes
  }, [])
}
