import {
  mnemonicFromEntropy,
  revealableSeedFromMnemonic,
  revealableSeedFromTonMnemonic,
  tonMnemonicFromEntropy,
} from '@secret/index'
import type { EncryptedCredential } from '@secret/index'
import { EMnemonicType } from '@shared/enums/mnemonicType'
import { InvalidMnemonic } from '@shared/errors'
import type { ValidatedMnemonic } from './validateMnemonic'

const ways = {
  [EMnemonicType.BIP39]: { hide: revealableSeedFromMnemonic, reveal: mnemonicFromEntropy },
  [EMnemonicType.TON]: { hide: revealableSeedFromTonMnemonic, reveal: tonMnemonicFromEntropy },
}

/** What the user's money will depend on is read back once before it is stored. */
export async function encryptMnemonic({
  mnemonic,
  mnemonicType,
  password,
}: ValidatedMnemonic & { password: string }): Promise<EncryptedCredential> {
  const { hide, reveal } = ways[mnemonicType]
  const rs = await hide(mnemonic, password).catch(() => {
    throw new InvalidMnemonic()
  })
  if ((await reveal(rs, password)) !== mnemonic) throw new InvalidMnemonic()
  return rs
}
