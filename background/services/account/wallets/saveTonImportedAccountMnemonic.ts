/*
 * Stores the TON phrase of an imported account, encrypted under the app password. The order is to
 * refuse plain text, prompt, validate, encrypt and write, so a refused phrase leaves nothing
 * behind.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { ensureSensitiveTextEncoded } from '@secret/index'
import { EMnemonicType } from '@shared/enums/mnemonicType'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { KelvraLocalError } from '@shared/errors'
import { encryptMnemonic } from './encryptMnemonic'
import { validateMnemonic } from './validateMnemonic'

/** Keeps the phrase beside the key of the account that was made from it. */
export async function saveTonImportedAccountMnemonic({
  backgroundApi: { localDb, servicePassword },
  mnemonic: encodedMnemonic,
  accountId,
}: {
  backgroundApi: BackgroundApi
  /** Encoded. */
  mnemonic: string
  accountId: string
}): Promise<void> {
  ensureSensitiveTextEncoded(encodedMnemonic)
  const reason = EReasonForNeedPassword.CreateOrRemoveWallet
  const { password } = await servicePassword.promptPasswordVerify({ reason })
  const { mnemonic, mnemonicType, isBothKinds } = await validateMnemonic(encodedMnemonic)
  // A phrase of both kinds is reported as BIP39, so the type alone would turn away a valid TON
  // phrase.
  if (mnemonicType !== EMnemonicType.TON && !isBothKinds) {
    throw new KelvraLocalError('saveTonMnemonic ERROR: Not a TON mnemonic')
  }
  // The type is fixed to TON rather than taken from the validation, which may have said BIP39.
  const rs = await encryptMnemonic({ mnemonic, mnemonicType: EMnemonicType.TON, password })
  await localDb.saveTonImportedAccountMnemonic({ accountId, rs, password })
}
