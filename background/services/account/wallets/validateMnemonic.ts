import { decodeSensitiveTextAsync, ensureSensitiveTextEncoded } from '@secret/index'
import { EMnemonicType } from '@shared/enums/mnemonicType'
import { InvalidMnemonic } from '@shared/errors'

export type ValidatedMnemonic = {
  /** In plain text, with single blanks between the words. */
  mnemonic: string
  mnemonicType: EMnemonicType
  /** Only the user knows then whether a TON wallet made it. */
  isBothKinds?: boolean
}

/** One in 256 phrases passes as both kinds, and counts as the common one. */
export async function validateMnemonic(encodedMnemonic: string): Promise<ValidatedMnemonic> {
  ensureSensitiveTextEncoded(encodedMnemonic)
  const { tonValidateMnemonic, validateMnemonic: isBip39Mnemonic } = await import('@secret/phrasesAndKeys')
  const text = await decodeSensitiveTextAsync({ encodedText: encodedMnemonic })
  const words = text.trim().split(/\s+/)
  const mnemonic = words.join(' ')
  const isTon = await tonValidateMnemonic(words)
  if (isBip39Mnemonic(mnemonic)) {
    return { mnemonic, mnemonicType: EMnemonicType.BIP39, ...(isTon && { isBothKinds: true }) }
  }
  if (isTon) return { mnemonic, mnemonicType: EMnemonicType.TON }
  throw new InvalidMnemonic()
}
