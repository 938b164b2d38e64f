import { showPassphraseDisabledDialog } from '@kit/components/Hardware/passphraseDisabledDialog'
import { EKelvraErrorClassNames } from '@shared/errors/EKelvraErrorClassNames'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { isCancelledOnDevice } from './isCancelledOnDevice'

const { PasswordPromptDialogCancel, SecureQRCodeDialogCancel, KelvraErrorScanQrCodeCancel } =
  EKelvraErrorClassNames

/**
 * Does what the user asked for, and says why it failed. Who refuses to enter the password, to scan or to confirm on a
 * device knows that by themselves. Answers whether it worked.
 */
export async function tryWithToast(task: () => Promise<unknown>): Promise<boolean> {
  try {
    await task()
    return true
  } catch (error) {
    const className = [PasswordPromptDialogCancel, SecureQRCodeDialogCancel, KelvraErrorScanQrCodeCancel]
    const isCancelled = errorHelpers.isErrorByClassName({ error, className }) || isCancelledOnDevice(error)
    if (!isCancelled && !showPassphraseDisabledDialog(error)) errorToastHelpers.toastIfError(error)
    return false
  }
}
