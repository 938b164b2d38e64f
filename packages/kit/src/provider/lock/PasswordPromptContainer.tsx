/*
 * Follows the prompt data in an atom: new data opens a dialog, and its change or removal closes
 * that one.
 */
import { useEffect, useEffectEvent } from 'react'
import {
  usePasswordModeAtom,
  usePasswordPromptPromiseTriggerAtom,
  type PasswordPromptTriggerData,
} from '@background/states/atoms'
import { showPasswordPrompt } from './showPasswordPrompt'

/** Shows the password dialog for as long as a service waits for its answer. */
export function PasswordPromptContainer() {
  const [{ passwordPromptPromiseTriggerData: prompt }] = usePasswordPromptPromiseTriggerAtom()
  const [passwordMode] = usePasswordModeAtom()
  // Reads the latest mode without being a dependency, so that a change of mode doesn't close and
  // reopen the dialog.
  const show = useEffectEvent((data: PasswordPromptTriggerData) =>
    showPasswordPrompt({ ...data, passwordMode }),
  )
  useEffect(() => {
    if (!prompt) return undefined
    const dialog = show(prompt)
    // Closes without a password, which `showPasswordPrompt` takes as a cancel.
    return () => void dialog.close()
  }, [prompt])
  return null
}
