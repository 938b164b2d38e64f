import { showPassphraseDisabledDialog } from '@kit/components/Hardware/passphraseDisabledDialog'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { isCancelledByUser } from './isCancelledByUser'

/** Does what the user asked for, and says why it failed, unless the user did. Answers whether it worked. */
export async function tryWithToast(task: () => Promise<unknown>): Promise<boolean> {
  try {
    await task()
    return true
  } catch (error) {
    const isKnown = isCancelledByUser(error) || showPassphraseDisabledDialog(error)
    if (!isKnown) errorToastHelpers.toastIfError(error)
    return false
  }
}
