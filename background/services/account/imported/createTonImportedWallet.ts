/*
 * Decodes and checks the phrase, derives its key pair, imports the key through addImportedAccount
 * as any other private key, and then stores the phrase with the account that came out of it.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EMnemonicType } from '@shared/enums/mnemonicType'
import { InvalidMnemonic } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { validateMnemonic } from '../wallets/validateMnemonic'
import type { ImportResult } from './addPreparedAccounts'

/** The phrase of a TON wallet has a single key: it becomes an imported account, which keeps the phrase. */
export async function createTonImportedWallet({
  backgroundApi: { serviceAccount },
  mnemonic: encodedMnemonic,
}: {
  backgroundApi: BackgroundApi
  /** Encoded. */
  mnemonic: string
}): Promise<ImportResult> {
  const { mnemonic, mnemonicType, isBothKinds } = await validateMnemonic(encodedMnemonic)
  // A phrase can be valid both as a TON phrase and as one of the other kind. It is accepted here
  // even when mnemonicType names the other.
  if (mnemonicType !== EMnemonicType.TON && !isBothKinds) throw new InvalidMnemonic()
  const { tonMnemonicToKeyPair } = await import('@secret/phrasesAndKeys')
  const { secretKey } = await tonMnemonicToKeyPair(mnemonic.split(' '))
  const text = bytesHelpers.bytesToHex(secretKey.slice(0, 32))
  const added = await serviceAccount.addImportedAccount({
    input: await encodeSensitiveTextAsync({ text }),
    networkId: presetNetworksMap.ton.id,
    deriveType: 'default',
    shouldCheckDuplicateName: true,
  })
  // The phrase is stored under the account's id, so the import comes first. If that rejects, no
  // phrase is saved.
  for (const { id: accountId } of added.accounts) {
    await serviceAccount.saveTonImportedAccountMnemonic({ accountId, mnemonic: encodedMnemonic })
  }
  return added
}
