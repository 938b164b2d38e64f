/*
 * Makes the attempt that `useVerification` runs for typed text. `check` encodes the text and has
 * the service verify it; a rejection goes to `answerFailure`, which picks the message and resets
 * the app when the attempts are used up.
 */
import { PASSCODE_PROTECTION_ATTEMPTS } from '@shared/constants/password'
import type { EPasswordMode } from '@shared/enums/password'
import { PasswordStrengthValidationFailed, WrongPassword } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { passwordPersistAtom } from '@background/states/atoms'
import type { Verification } from './useVerification'

/** The service counts wrong passwords, and nothing else, for users who want that. The last one erases the app. */
async function answerFailure(error: unknown): Promise<string> {
  const incorrect = appLocale.intl.formatMessage({ id: ETranslations.auth_error_password_incorrect })
  // Reads like a wrong password to the user, but returns before the attempts are looked at.
  if (error instanceof PasswordStrengthValidationFailed) return incorrect
  if (!(error instanceof WrongPassword)) return getErrorText(error)
  // Read only after the service has rejected the password, so that this attempt is in the count.
  const { enablePasswordErrorProtection, passwordErrorAttempts } = await passwordPersistAtom.get()
  if (enablePasswordErrorProtection && passwordErrorAttempts >= PASSCODE_PROTECTION_ATTEMPTS) {
    defaultLogger.setting.page.resetApp({ reason: 'WrongPasscodeMaxAttempts' })
    await backgroundApiProxy.serviceApp.resetApp()
  }
  // The key tells whether the error carries the alert about attempts left; other wrong passwords
  // get the plain text.
  return error.key === ETranslations.auth_passcode_failed_alert ? getErrorText(error) : incorrect
}

export const verifyTypedPassword = ({
  text,
  passwordMode,
}: {
  text: string
  passwordMode: EPasswordMode
}): Verification => ({
  check: async () => {
    const { servicePassword } = backgroundApiProxy
    // `verifyPassword` takes the encoded form, so this has to come first.
    const password = await servicePassword.encodeSensitiveText({ text })
    return servicePassword.verifyPassword({ password, passwordMode })
  },
  explain: answerFailure,
})
