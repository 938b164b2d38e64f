/*
 * Encrypts a phrase with the functions that belong to its type, then decrypts the result and
 * compares it with the input.
 */
import type { EncryptedCredential } from '@secret/index'
import { EMnemonicType } from '@shared/enums/mnemonicType'
import { InvalidMnemonic } from '@shared/errors'
import type { ValidatedMnemonic } from './validateMnemonic'

/** What the user's money will depend on is read back once before it is stored. */
export async function encryptMnemonic({
  mnemonic,
  mnemonicType,
  password,
}: ValidatedMnemonic & { password: string }): Promise<EncryptedCredential> {
  const secret = await import('@secret/phrasesAndKeys')
  // The two functions of a pair must match: an entry hidden by one type and revealed by the other
  // would fail the comparison below.
  const { hide, reveal } = {
    [EMnemonicType.BIP39]: { hide: secret.revealableSeedFromMnemonic, reveal: secret.mnemonicFromEntropy },
    [EMnemonicType.TON]: {
      hide: secret.revealableSeedFromTonMnemonic,
      reveal: secret.tonMnemonicFromEntropy,
    },
  }[mnemonicType]
  const rs = await hide(mnemonic, password).catch(() => {
    throw new InvalidMnemonic()
  })
  // Compared character by character, so even a different spacing is refused.
  if ((await reveal(rs, password)) !== mnemonic) throw new InvalidMnemonic()
  return rs
}
