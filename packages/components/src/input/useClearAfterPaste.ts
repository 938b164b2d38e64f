import { useEffect, type RefObject } from 'react'
import { hostElementOf } from '../overlay/hostElementOf'
import { useClipboard } from '../system/useClipboard'

/** A secret doesn't stay in the clipboard either when it is pasted by the phone's own menu or keyboard. */
export function useClearAfterPaste(field: RefObject<unknown>, isOn = false): void {
  const { onPasteClearText } = useClipboard()
  useEffect(() => {
    const element = hostElementOf(field)
    if (!element || !isOn) return undefined
    const clear = (event: ClipboardEvent) => void onPasteClearText(event)
    element.addEventListener('paste', clear)
    return () => element.removeEventListener('paste', clear)
  }, [field, isOn, onPasteClearText])
}
