import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { PasswordPromptDialogCancel } from '@shared/errors'
import { askForV4Password } from './askForV4Password'

const { servicePassword } = backgroundApiProxy

/** Before each old phrase or key, as before today's: somebody else may have picked up the unlocked phone. */
export async function confirmOwner(): Promise<void> {
  if (await servicePassword.checkPasswordSet()) {
    await servicePassword.promptPasswordVerify({ reason: EReasonForNeedPassword.RevealSecret })
    return
  }
  await new Promise<void>((resolve, reject) => {
    askForV4Password({ onRight: resolve, onClose: () => reject(new PasswordPromptDialogCancel()) })
  })
}
