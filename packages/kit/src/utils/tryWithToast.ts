import { EKelvraErrorClassNames } from '@shared/errors/EKelvraErrorClassNames'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'

const { PasswordPromptDialogCancel, SecureQRCodeDialogCancel, KelvraErrorScanQrCodeCancel } =
  EKelvraErrorClassNames

/**
 * Does what the user asked for, and says why it failed. Who refuses to enter the password or to scan knows that by
 * themselves. Answers whether it worked.
 */
export async function tryWithToast(task: () => Promise<unknown>): Promise<boolean> {
  try {
    await task()
    return true
  } catch (error) {
    const className = [PasswordPromptDialogCancel, SecureQRCodeDialogCancel, KelvraErrorScanQrCodeCancel]
    if (!errorHelpers.isErrorByClassName({ error, className })) errorToastHelpers.toastIfError(error)
    return false
  }
}
