/*
 * Imports an account from its private key in hex. The key is decoded and checked, the password is
 * asked for, and the key is encrypted under it. This encrypted form then serves twice: the keyring
 * prepares the account from it, and addPreparedAccounts stores it.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import {
  decodeSensitiveTextAsync,
  encryptImportedCredential,
  ensureSensitiveTextEncoded,
} from '@secret/index'
import { WALLET_TYPE_IMPORTED } from '@shared/constants/walletTypes'
import { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { KelvraLocalError } from '@shared/errors'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { addPreparedAccounts } from './addPreparedAccounts'
import type { ImportOptions, ImportResult } from './addPreparedAccounts'
import { ensureIsPrivateKeyHex } from './ensureIsPrivateKeyHex'
import { prepareImport } from './prepareImport'

const walletId = WALLET_TYPE_IMPORTED

export async function addImportedAccountWithCredential({
  backgroundApi,
  credential: encodedPrivateKey,
  ...options
}: ImportOptions & {
  backgroundApi: BackgroundApi
  /** The private key as hex, encoded. */
  credential: string
}): Promise<ImportResult> {
  const { networkId, name = '' } = options
  if (platformEnv.isWebDappMode) {
    throw new KelvraLocalError('addImportedAccountWithCredential ERROR: Not supported in Dapp mode')
  }
  // This and the reading of the key come before the password prompt, so unusable options or a bad
  // key end the import without asking the user.
  const { vault, deriveInfo } = await prepareImport({ ...options, backgroundApi, walletId })
  const privateKey = await readPrivateKey(encodedPrivateKey)
  const { password } = await backgroundApi.servicePassword.promptPasswordVerifyByWallet({
    walletId,
    hardwareCallContext: EHardwareCallContext.BACKGROUND_TASK,
  })
  const credential = await encryptImportedCredential({ credential: { privateKey }, password })
  // The keyring gets the encrypted key and the password that opens it, not the plain key.
  const accounts = await vault.keyring.prepareAccounts({
    password,
    name,
    importedCredential: credential,
    networks: [networkId],
    createAtNetwork: networkId,
    deriveInfo,
  })
  // Must be the same password as in the encryption above, or the stored key couldn't be opened
  // with it.
  const importedCredential = { credential, password }
  return addPreparedAccounts({ ...options, backgroundApi, walletId, accounts, importedCredential })
}

/** A vault gives an empty text for what it can't read. */
async function readPrivateKey(encodedText: string): Promise<string> {
  // An empty text skips the check for encoding, so it is the check for hex that judges it.
  if (encodedText) ensureSensitiveTextEncoded(encodedText)
  const privateKey = await decodeSensitiveTextAsync({ encodedText })
  ensureIsPrivateKeyHex(privateKey)
  return privateKey
}
