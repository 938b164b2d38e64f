/*
 * Gives a warning with the number of attempts left once enough wrong passwords have been counted,
 * and undefined before that or without the protection.
 */
import { useIntl } from 'react-intl'
import {
  PASSCODE_PROTECTION_ATTEMPTS,
  PASSCODE_PROTECTION_ATTEMPTS_MESSAGE_SHOW_MAX,
} from '@shared/constants/password'
import { ETranslations } from '@shared/locale/ETranslations'
import { usePasswordPersistAtom } from '@background/states/atoms'

/** After a restart, too: whoever used up the attempts may have been somebody else. */
export function useAttemptsAlert(): string | undefined {
  const { formatMessage } = useIntl()
  const [{ enablePasswordErrorProtection, passwordErrorAttempts }] = usePasswordPersistAtom()
  const isNeeded =
    enablePasswordErrorProtection && passwordErrorAttempts >= PASSCODE_PROTECTION_ATTEMPTS_MESSAGE_SHOW_MAX
  if (!isNeeded) return undefined
  // With a limit of 10, nine wrong entries leave 1. A count past the limit gives 0, not a negative
  // number.
  const count = Math.max(PASSCODE_PROTECTION_ATTEMPTS - passwordErrorAttempts, 0)
  return formatMessage({ id: ETranslations.auth_passcode_failed_alert }, { count })
}
