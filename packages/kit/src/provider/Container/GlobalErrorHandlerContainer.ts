/*
 * Passes the errors that reach the global handler on to the passphrase dialog for as long as the
 * component is mounted.
 */
import { useEffect } from 'react'
import { showPassphraseDisabledDialog } from '@kit/components/Hardware/passphraseDisabledDialog'
import { globalErrorHandler } from '@shared/singletons/globalErrorHandler'

/** Answers errors that no code has caught. */
export function GlobalErrorHandlerContainer() {
  useEffect(() => {
    // Kept in a constant because removing a listener takes the same function that was added.
    const listener = (error: unknown) => void showPassphraseDisabledDialog(error)
    globalErrorHandler.addListener(listener)
    return () => globalErrorHandler.removeListener(listener)
  }, [])
  return null
}
