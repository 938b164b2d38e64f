import { wait } from '@shared/helpers/timingHelpers'
import { softKeyboardHeight } from './softKeyboard'

/** Takes the focus from the text field, which puts the soft keyboard away. Does nothing while none shows. */
export function dismissKeyboard(): void {
  if (softKeyboardHeight().get() > 0 && document.activeElement instanceof HTMLElement)
    document.activeElement.blur()
}

export async function dismissKeyboardWithDelay(delayMs = 100): Promise<void> {
  if (softKeyboardHeight().get() === 0) return
  dismissKeyboard()
  await wait(delayMs)
}
