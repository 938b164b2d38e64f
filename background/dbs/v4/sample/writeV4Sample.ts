/*
 * Replaces the old database with sample records and puts the matching texts into the key-value
 * storage. Secrets are encrypted first, then the database is removed, reopened and filled in one
 * transaction, and the storage is written last. All that depends on the password hangs on
 * `secrets`: where it is undefined, there is no phrase wallet, no imported account and no
 * credential.
 */
import { randomBytes } from '@noble/hashes/utils.js'
import type { ObjectDatabasePort } from '@platform/ports/objectDatabase'
import type { SecureItems } from '@platform/ports/secureItems'
import { encryptAsync } from '@secret/index'
import { DB_MAIN_CONTEXT_ID, DEFAULT_VERIFY_STRING } from '@shared/constants/localDb'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { EntityStorage } from '../../simple/entityStores'
import { v4DbOptions } from '../v4DbSchemas'
import { V4LocalDbAgentBase } from '../V4LocalDbAgentBase'
import { V4_STATE_KEY } from '../V4StateDb'
import {
  buildSingletonWallets,
  deviceAccount,
  deviceWallet,
  importedAccount,
  phraseAccounts,
  phraseWallet,
  sampleDevice,
  sampleKey,
  sampleNetworks,
  samplePhrase,
  watchedAccount,
} from './sampleRecords'
import { sampleHistory, sampleState } from './sampleState'

/**
 * Leaves on the phone what the previous version would have left. Without a password it had neither phrases nor keys,
 * as these are encrypted under it.
 */
export async function writeV4Sample({
  objectDatabase,
  appStorage,
  secureItems,
  v4password,
}: {
  objectDatabase: ObjectDatabasePort
  appStorage: EntityStorage
  /** Given if the previous version was unlocked by a fingerprint. */
  secureItems?: SecureItems
  v4password?: string
}): Promise<void> {
  // An empty password counts as none. The encrypting is done before the transaction, so its
  // callback has nothing to wait for, and if it fails, the old database is still there.
  const secrets = v4password ? await encryptSecrets(v4password) : undefined
  // A second call leaves one sample and not a mix of two, such as the phrase wallet of an earlier
  // call that had a password.
  await objectDatabase.remove(v4DbOptions)
  const db = await objectDatabase.open({ ...v4DbOptions, takeOver: true })
  const agent = new V4LocalDbAgentBase({ db })
  await agent.withTransaction((tx) => {
    // The plain default text stands for "no password". With one, the same text is stored
    // encrypted, so a password can be tested by decrypting it.
    const verifyString = secrets?.verifyString ?? DEFAULT_VERIFY_STRING
    // With a password one phrase wallet is written, so the next number is 2. Without, it is still
    // 1.
    const context = { id: DB_MAIN_CONTEXT_ID, nextHD: secrets ? 2 : 1, verifyString }
    // These wallets are written even when they hold no accounts, as `external` does here.
    const singletons = buildSingletonWallets({
      imported: secrets ? [importedAccount] : [],
      watching: [watchedAccount],
      external: [],
    })
    const wallets = [...singletons, deviceWallet, ...(secrets ? [phraseWallet] : [])]
    // The condition must be the same as for `imported` above: the wallet lists the imported
    // account exactly when its record is written.
    const accounts = [watchedAccount, deviceAccount, ...(secrets ? [...phraseAccounts, importedAccount] : [])]
    agent.txAddRecords({ tx, name: 'Context', records: [context] })
    agent.txAddRecords({ tx, name: 'Device', records: [sampleDevice] })
    agent.txAddRecords({ tx, name: 'Wallet', records: wallets })
    agent.txAddRecords({ tx, name: 'Account', records: accounts })
    agent.txAddRecords({ tx, name: 'Credential', records: secrets?.credentials ?? [] })
    agent.txAddRecords({ tx, name: 'Network', records: sampleNetworks })
  })
  db.close()

  await appStorage.setItem(V4_STATE_KEY, sampleState)
  await appStorage.setItem('simple_db:history', sampleHistory)
  if (secureItems && v4password) await secureItems.set({ name: 'password', value: v4password })
}

/**
 * Each credential has the id of its owner, a wallet for a phrase and an account for a key. The
 * field within its JSON, `entropy` or `privateKey`, tells the two apart.
 */
async function encryptSecrets(password: string) {
  const { mnemonicToRevealableSeed } = await import('@secret/phrasesAndKeys')
  /** Each under a salt of its own, as that version did. */
  const encrypt = async (data: Uint8Array | string) =>
    bytesHelpers.bytesToHex(await encryptAsync({ password, data, customSalt: randomBytes(32) }))
  const entropy = await encrypt(mnemonicToRevealableSeed(samplePhrase).entropyWithLangPrefixed)
  const privateKey = await encrypt(sampleKey)
  return {
    verifyString: await encrypt(bytesHelpers.utf8ToBytes(DEFAULT_VERIFY_STRING)),
    credentials: [
      { id: phraseWallet.id, credential: JSON.stringify({ entropy }) },
      { id: importedAccount.id, credential: JSON.stringify({ privateKey }) },
    ],
  }
}
