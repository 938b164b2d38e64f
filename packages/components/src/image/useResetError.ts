import { useState } from 'react'

/** Another picture gets its own chance: the error of the one before is forgotten with it. */
export function useResetError(
  current: string | undefined,
  enabled: boolean,
  setError: (hasError: boolean) => void,
): void {
  const [previous, setPrevious] = useState(current)
  if (previous === current) return
  setPrevious(current)
  if (enabled) setError(false)
}
