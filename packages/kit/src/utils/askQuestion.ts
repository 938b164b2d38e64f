import { Dialog, type DialogShowProps } from '@components/index'

type Question = Omit<DialogShowProps, 'onConfirm' | 'onCancel' | 'onClose'>

/** Answers once, when the dialog is gone: whatever closes it but its confirm button is a no. */
export const askQuestion = (question: Question): Promise<boolean> =>
  new Promise((resolve) => {
    let isConfirmed = false
    Dialog.show({
      ...question,
      onConfirm: () => {
        isConfirmed = true
      },
      onClose: () => resolve(isConfirmed),
    })
  })
