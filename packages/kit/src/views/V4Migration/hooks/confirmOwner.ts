import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { PasswordPromptDialogCancel } from '@shared/errors'
import { askForV4Password } from './askForV4Password'

const { servicePassword, serviceV4Migration } = backgroundApiProxy

/** Before each old phrase or key, as before today's: somebody else may have picked up the unlocked phone. */
export async function confirmOwner(): Promise<void> {
  if (await servicePassword.checkPasswordSet()) {
    await servicePassword.promptPasswordVerify({ reason: EReasonForNeedPassword.RevealSecret })
    return
  }
  if (await serviceV4Migration.confirmByBiometrics()) return
  await new Promise<void>((resolve, reject) => {
    askForV4Password({ onRight: resolve, onClose: () => reject(new PasswordPromptDialogCancel()) })
  })
}
