/*
 * Holds the freeze setting, on at first, and memoizes it with its setter, so consumers rerender
 * only when it changes.
 */
import { useMemo, useState, type ReactNode } from 'react'
import { TabFreezeOnBlurContext } from './TabFreezeOnBlurContext'

export function TabFreezeOnBlurContainer({ children }: { children: ReactNode }) {
  const [freezeOnBlur, setFreezeOnBlur] = useState(true)
  const value = useMemo(() => ({ freezeOnBlur, setFreezeOnBlur }), [freezeOnBlur])
  return <TabFreezeOnBlurContext value={value}>{children}</TabFreezeOnBlurContext>
}
