/*
 * Decodes both encoded passwords and compares their plain texts, failing with
 * PasswordUpdateSameFailed when they match.
 */
import { PasswordUpdateSameFailed } from '@shared/errors'
import { decodeSensitiveTextAsync, ensureSensitiveTextEncoded } from '@secret/index'

/** Fails when the new password is the old one. */
export async function validatePasswordSame({
  newPassword,
  password,
}: {
  newPassword: string
  password: string
}): Promise<void> {
  // Both arguments are checked before either is decoded, so neither may be passed as plain text.
  ensureSensitiveTextEncoded(newPassword)
  ensureSensitiveTextEncoded(password)
  const [newText, oldText] = await Promise.all([
    decodeSensitiveTextAsync({ encodedText: newPassword }),
    decodeSensitiveTextAsync({ encodedText: password }),
  ])
  if (newText === oldText) throw new PasswordUpdateSameFailed()
}
