import { useLayoutEffect, useState } from 'react'
import { platformEnv } from '@shared/platformEnv/platformEnv'

/**
 * State that begins at a value. On iOS it takes the value only a moment after each change: a slider that is still moving
 * into place with its dialog would draw it wrongly.
 */
export function useDelayedState<Value>(value: Value, startOnIOS?: Value, delayMs = 100) {
  const { isNativeIOS } = platformEnv
  const start = () => {
    if (!isNativeIOS) return value
    return startOnIOS ?? (typeof value === 'number' ? (0 as Value) : undefined)
  }
  const [state, setState] = useState<Value | undefined>(start)
  useLayoutEffect(() => {
    if (!isNativeIOS) return undefined
    const timer = setTimeout(() => setState(value), delayMs)
    return () => clearTimeout(timer)
  }, [value, delayMs, isNativeIOS])
  return [state, setState] as const
}
