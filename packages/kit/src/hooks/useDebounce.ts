import { useEffect, useState } from 'react'
import type { DebounceOptions } from '@shared/helpers/debounce'
import { useDebouncedCallback } from './useDebouncedCallback'

/** The value as it was when it last stood still for so long. */
export function useDebounce<Value>(value: Value, delayMs: number, options?: DebounceOptions): Value {
  const [settled, setSettled] = useState(value)
  const settle = useDebouncedCallback((next: Value) => setSettled(() => next), delayMs, options)
  useEffect(() => settle(value), [settle, value])
  return settled
}
