import { useEffect, useRef, type PropsWithChildren } from 'react'
import type { View } from 'react-native'
import { Stack } from '@components/index'

/** In small windows, or above the keyboard, it would stand below the fold while the page's button can be pressed. */
export function InSight({ children }: PropsWithChildren) {
  const box = useRef<View>(null)
  useEffect(() => {
    const element: unknown = box.current
    if (element instanceof HTMLElement) element.scrollIntoView({ block: 'nearest' })
  }, [])
  return <Stack ref={box}>{children}</Stack>
}
