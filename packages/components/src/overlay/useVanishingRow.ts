import { useCallback, useLayoutEffect, useRef } from 'react'
import { shieldSecondPress } from './shieldSecondPress'

/**
 * For a row that its own button takes away: the next row's button comes to lie under the finger then. Call what this
 * returns at the press, and once more with `false` if the row stays.
 */
export function useVanishingRow(): (vanishes: boolean) => void {
  const isPressed = useRef(false)
  useLayoutEffect(
    () => () => {
      if (isPressed.current) shieldSecondPress()
    },
    [],
  )
  return useCallback((vanishes) => {
    isPressed.current = vanishes
  }, [])
}
