import { HYPERLIQUID_AGENT_CREDENTIAL_PREFIX } from '@shared/constants/perps'
import { WALLET_TYPE_HD, WALLET_TYPE_IMPORTED } from '@shared/constants/walletTypes'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import type { DBCredential } from '@shared/types/dbCredential'
import {
  decodePasswordAsync,
  decryptHyperLiquidAgentCredential,
  decryptImportedCredential,
  decryptRevealableSeed,
  encryptHyperLiquidAgentCredential,
  encryptImportedCredential,
  encryptRevealableSeed,
} from '@secret/index'
import type { LocalDbTransaction } from '../storage/LocalDatabase'
import { txUpdateRecords } from '../storage/writeRecords'

type Passwords = { oldPassword: string; newPassword: string }

export async function txUpdateAllCredentialsPassword({
  tx,
  oldPassword,
  newPassword,
}: Passwords & { tx: LocalDbTransaction }): Promise<void> {
  if (!oldPassword || !newPassword) throw new KelvraLocalError('password is required')
  // Decoded once: for each credential anew it would take as long as the encryption itself.
  const passwords = {
    oldPassword: await decodePasswordAsync({ password: oldPassword }),
    newPassword: await decodePasswordAsync({ password: newPassword }),
  }
  await txUpdateRecords({
    tx,
    name: 'Credential',
    ids: tx.getIds({ store: 'Credential' }),
    updater: async (record) =>
      Object.assign(record, { credential: await encryptAnew({ ...record, ...passwords }) }),
  })
}

/** What kind of secret it is follows from the id. */
async function encryptAnew({
  id,
  credential,
  oldPassword,
  newPassword,
}: DBCredential & Passwords): Promise<string> {
  const old = { credential, password: oldPassword }
  const isImported = id.startsWith(WALLET_TYPE_IMPORTED)
  if (id.startsWith(WALLET_TYPE_HD) || (isImported && accountHelpers.isTonMnemonicCredentialId(id))) {
    const rs = await decryptRevealableSeed({ rs: credential, password: oldPassword })
    return encryptRevealableSeed({ rs, password: newPassword })
  }
  if (isImported) {
    return encryptImportedCredential({
      credential: await decryptImportedCredential(old),
      password: newPassword,
    })
  }
  if (id.startsWith(HYPERLIQUID_AGENT_CREDENTIAL_PREFIX)) {
    return encryptHyperLiquidAgentCredential({
      credential: await decryptHyperLiquidAgentCredential(old),
      password: newPassword,
    })
  }
  return credential
}
