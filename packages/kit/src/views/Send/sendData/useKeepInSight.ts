import { useEffect, useRef } from 'react'
import type { View } from 'react-native'
import { useIsKeyboardShown } from '@components/index'

/** Scrolls a field that is typed into, with what is said of it, into what the keyboard leaves free. */
export function useKeepInSight({ isFocused, message }: { isFocused: boolean; message?: string }) {
  const box = useRef<View>(null)
  const isKeyboardShown = useIsKeyboardShown()
  useEffect(() => {
    const element: unknown = box.current
    if (isFocused && isKeyboardShown && element instanceof HTMLElement) {
      element.scrollIntoView({ block: 'nearest' })
    }
  }, [isFocused, isKeyboardShown, message])
  return box
}
