import { useEffect, type ReactNode } from 'react'
import { softKeyboardHeight } from './softKeyboard'

/** Watches the soft keyboard from the start: it is noticed by the height that the window loses. */
export function KeyboardProvider({ children }: { children: ReactNode }) {
  useEffect(() => void softKeyboardHeight(), [])
  return children
}
