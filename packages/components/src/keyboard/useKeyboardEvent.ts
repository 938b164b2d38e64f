import { useEffect, useEffectEvent } from 'react'
import { softKeyboardHeight } from './softKeyboard'

type KeyboardShowEvent = { endCoordinates: { height: number } }

type KeyboardEventHandlers = {
  keyboardWillShow?: (event: KeyboardShowEvent) => void
  keyboardWillHide?: () => void
}

/** Tells when the soft keyboard comes, changes its height, and goes. */
export function useKeyboardEvent({ keyboardWillShow, keyboardWillHide }: KeyboardEventHandlers): void {
  const tell = useEffectEvent((height: number) => {
    if (height > 0) keyboardWillShow?.({ endCoordinates: { height } })
    else keyboardWillHide?.()
  })
  useEffect(() => {
    const shown = softKeyboardHeight()
    return shown.subscribe(() => tell(shown.get()))
  }, [])
}
