/*
 * Compares the decoded length of a password with the bounds for its mode, and fails with
 * PasswordStrengthValidationFailed outside them.
 */
import { PASSCODE_LENGTH, PASSWORD_MAX_LENGTH, PASSWORD_MIN_LENGTH } from '@shared/constants/password'
import { EPasswordMode } from '@shared/enums/password'
import { PasswordStrengthValidationFailed } from '@shared/errors'
import { decodeSensitiveTextAsync, ensureSensitiveTextEncoded } from '@secret/index'

/**
 * A passcode has one exact length, as both its bounds are the same constant; a password may have
 * any length from min to max, both included.
 */
const lengths = {
  [EPasswordMode.PASSCODE]: { min: PASSCODE_LENGTH, max: PASSCODE_LENGTH },
  [EPasswordMode.PASSWORD]: { min: PASSWORD_MIN_LENGTH, max: PASSWORD_MAX_LENGTH },
}

/** Without a mode any length will do. */
export async function validatePasswordValidRules({
  password,
  passwordMode,
}: {
  password: string
  passwordMode?: EPasswordMode
}): Promise<void> {
  ensureSensitiveTextEncoded(password)
  if (!passwordMode) return
  const { length } = await decodeSensitiveTextAsync({ encodedText: password })
  const { min, max } = lengths[passwordMode]
  if (length < min || length > max) throw new PasswordStrengthValidationFailed()
}
