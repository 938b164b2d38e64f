import { IncorrectPassword } from '@shared/errors'

/** A wrong key may pass the padding check by chance. What it yields is hardly ever text. */
export function readSecretText(bytes: Uint8Array): string {
  try {
    return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(bytes)
  } catch {
    throw new IncorrectPassword()
  }
}
