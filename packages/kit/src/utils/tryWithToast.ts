import { showPassphraseDisabledDialog } from '@kit/components/Hardware/passphraseDisabledDialog'
import { EKelvraErrorClassNames } from '@shared/errors/EKelvraErrorClassNames'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { readErrorFields } from '@shared/errors/readErrorFields'

const { PasswordPromptDialogCancel, SecureQRCodeDialogCancel, KelvraErrorScanQrCodeCancel } =
  EKelvraErrorClassNames

const { ActionCancelled, DeviceInterruptedFromOutside, PinCancelled } = HardwareErrorCode
const cancelledOnDevice: readonly unknown[] = [ActionCancelled, DeviceInterruptedFromOutside, PinCancelled]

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
    const isCancelled =
      errorHelpers.isErrorByClassName({ error, className }) ||
      cancelledOnDevice.includes(readErrorFields(error).code)
    if (!isCancelled && !showPassphraseDisabledDialog(error)) errorToastHelpers.toastIfError(error)
    return false
  }
}
