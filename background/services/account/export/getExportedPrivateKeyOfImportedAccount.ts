/*
 * Builds the exported form of an imported account's private key. The key is taken as given or
 * decrypted from the credential, checked to be hex, and encrypted again under the same password
 * for the core API of the network, which produces the text. The raw key is returned beside it.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { decryptImportedCredential, encryptImportedCredential } from '@secret/index'
import type { EncryptedCredential } from '@secret/index'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { KelvraLocalError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { COINTYPE_STC } from '@shared/networks/coinTypes'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import type { ImportedCredential } from '@shared/types/importedCredential'
import { ensureIsPrivateKeyHex } from '../imported/ensureIsPrivateKeyHex'

/** In the form in which users import it, for an account that another device exported. */
export async function getExportedPrivateKeyOfImportedAccount({
  backgroundApi: { serviceNetwork },
  importedAccount,
  encryptedCredential,
  credentialDecrypted,
  password,
  networkId,
}: {
  backgroundApi: BackgroundApi
  importedAccount: DBAccount
  /** Under the password. */
  encryptedCredential?: EncryptedCredential
  /** Wins over the encrypted one. */
  credentialDecrypted?: ImportedCredential
  /** Plain or encoded. */
  password?: string
  networkId?: string
}): Promise<{ exportedPrivateKey: string; privateKey: string }> {
  if (!networkId) throw new KelvraLocalError('NetworkId is required')
  // Needed even when the credential is already decrypted, because the key is encrypted again
  // below.
  if (!password) throw buildError('Password is required')
  if (!credentialDecrypted && !encryptedCredential) throw buildError('Encrypted credential is required')
  const options = { password, allowRawPassword: true }
  const { privateKey } =
    credentialDecrypted ??
    (await decryptImportedCredential({ ...options, credential: encryptedCredential ?? '' }))
  if (!privateKey) throw buildError('Private key is required')
  // Stops a malformed key before it gets to the core API.
  ensureIsPrivateKeyHex(privateKey)

  // UTXO accounts are exported with their extended private key, the others with the simple one.
  const { privateKey: simpleKey, xprvt } = ECoreApiExportedSecretKeyType
  // The core API takes the credential in encrypted form, hence the round trip for a key that is
  // already in plain text.
  const exported = await serviceNetwork.getCoreApiByNetwork({ networkId }).imported.getExportedSecretKey({
    networkInfo: { chainId: networkHelpers.getNetworkChainId({ networkId }) },
    password,
    credentials: { imported: await encryptImportedCredential({ ...options, credential: { privateKey } }) },
    account: { ...importedAccount, path: importedAccount.path || '' },
    keyType: importedAccount.type === EDBAccountType.UTXO ? xprvt : simpleKey,
  })
  // Only here does the raw key replace an empty export, so that "ab12" becomes "0xab12". For other
  // coins the exported key is then an empty string, which callers have to expect.
  const isStarcoin = importedAccount.coinType === COINTYPE_STC
  return {
    exportedPrivateKey: exported || (isStarcoin ? hexHelpers.addHexPrefix(privateKey) : ''),
    privateKey,
  }
}

const buildError = (message: string) =>
  new KelvraLocalError(`getExportedPrivateKeyOfImportedAccount Error: ${message}`)
