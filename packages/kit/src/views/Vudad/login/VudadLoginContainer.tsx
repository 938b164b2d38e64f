import { useEffect, useRef } from 'react'
import { useVudadLoginDialogAtom } from '@background/states/atoms'
import type { DialogInstance } from '@components/index'
import { showForgetQuestion } from './showForgetQuestion'
import { showPasswordQuestion } from './showPasswordQuestion'
import { useLoginAlerts } from './useLoginAlerts'

/** Shows a question for as long as it waits for an answer, and never two at a time. */
function useQuestion<Question>(
  question: Question | undefined,
  show: (question: Question) => Pick<DialogInstance, 'close'>,
): void {
  const earlier = useRef<Promise<unknown>>(Promise.resolve())
  useEffect(() => {
    if (!question) return undefined
    let isOpen = true
    const showing = earlier.current.then(() => (isOpen ? show(question) : undefined))
    return () => {
      isOpen = false
      earlier.current = showing.then((dialog) => dialog?.close())
    }
  }, [question, show])
}

/** Asks the member what the services want to know, and tells what became of the login. */
export default function VudadLoginContainer() {
  const [{ promptVudadLoginPasswordDialog, promptForgetMasterPasswordDialog }] = useVudadLoginDialogAtom()
  useQuestion(promptVudadLoginPasswordDialog, showPasswordQuestion)
  useQuestion(promptForgetMasterPasswordDialog, showForgetQuestion)
  useLoginAlerts()
  return null
}
