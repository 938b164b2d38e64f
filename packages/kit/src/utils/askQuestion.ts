import { Dialog, type DialogShowProps } from '@components/index'
import { refuseIfLeft } from '@shared/errors/refuseIfLeft'

type Question = Omit<DialogShowProps, 'onConfirm' | 'onCancel' | 'onClose'> & {
  /** Whether whoever confirmed the payment that it is about still has that before them. */
  isWanted?: () => boolean
}

/** Answers once, when the dialog is gone: whatever closes it but its confirm button is a no. */
export const askQuestion = ({ isWanted = () => true, ...question }: Question): Promise<boolean> =>
  new Promise((resolve) => {
    refuseIfLeft(isWanted)
    let isConfirmed = false
    Dialog.show({
      ...question,
      onConfirm: () => {
        isConfirmed = true
      },
      onClose: () => resolve(isConfirmed),
    })
  })
