import { useCallback, useEffect, useEffectEvent, useRef } from 'react'
import { debounce, type DebounceOptions } from '@shared/helpers/debounce'

/** The returned function stays the same and calls the latest `run`. What waits is dropped with the component. */
export function useDebouncedCallback<Args extends unknown[]>(
  run: (...args: Args) => unknown,
  delayMs: number,
  { leading, trailing }: DebounceOptions = {},
): (...args: Args) => void {
  const debounced = useRef<(...args: Args) => void>(undefined)
  const runLatest = useEffectEvent(run)
  useEffect(() => {
    const call = debounce((...args: Args) => runLatest(...args), delayMs, { leading, trailing })
    debounced.current = call
    return call.cancel
  }, [delayMs, leading, trailing])
  return useCallback((...args) => debounced.current?.(...args), [])
}
