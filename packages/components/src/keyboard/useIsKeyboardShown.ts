import { useSyncExternalStore } from 'react'
import { softKeyboardHeight } from './softKeyboard'

export function useIsKeyboardShown(): boolean {
  const height = softKeyboardHeight()
  return useSyncExternalStore(height.subscribe, () => height.get() > 0)
}
