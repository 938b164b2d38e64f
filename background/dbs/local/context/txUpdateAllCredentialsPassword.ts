/*
 * Re-encrypts the stored credentials from the old password to the new one, inside the caller's
 * transaction. Each record goes to encryptAnew, which picks the matching pair of decrypt and
 * encrypt functions by the prefix of the id; moveSecret then runs that pair and checks the
 * outcome. An error on one record rejects the whole call, so updatePassword doesn't get to write
 * its new marker.
 */
import { HYPERLIQUID_AGENT_CREDENTIAL_PREFIX } from '@shared/constants/perps'
import { WALLET_TYPE_HD, WALLET_TYPE_IMPORTED } from '@shared/constants/walletTypes'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import { stableStringify } from '@shared/helpers/stableStringify'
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
  // The ids are read inside the transaction. A secret that was encrypted under the old password in
  // the meantime can't slip in later, as writeEncrypted compares the marker before it writes.
  await txUpdateRecords({
    tx,
    name: 'Credential',
    ids: tx.getIds({ store: 'Credential' }),
    updater: async (record) =>
      Object.assign(record, { credential: await encryptAnew({ ...record, ...passwords }) }),
  })
}

/** What kind of secret it is follows from the id. */
function encryptAnew({ id, ...stored }: DBCredential & Passwords): Promise<string> | string {
  const isImported = id.startsWith(WALLET_TYPE_IMPORTED)
  // Ids of TON mnemonics can also begin with the imported prefix but stand for a revealable seed,
  // so they must be picked out before the general imported case.
  if (id.startsWith(WALLET_TYPE_HD) || (isImported && accountHelpers.isTonMnemonicCredentialId(id))) {
    return moveSecret({
      ...stored,
      open: ({ credential: rs, password }) => decryptRevealableSeed({ rs, password }),
      seal: ({ secret: rs, password }) => encryptRevealableSeed({ rs, password }),
    })
  }
  if (isImported) {
    return moveSecret({
      ...stored,
      open: decryptImportedCredential,
      seal: ({ secret: credential, password }) => encryptImportedCredential({ credential, password }),
    })
  }
  if (id.startsWith(HYPERLIQUID_AGENT_CREDENTIAL_PREFIX)) {
    return moveSecret({
      ...stored,
      open: decryptHyperLiquidAgentCredential,
      seal: ({ secret: credential, password }) => encryptHyperLiquidAgentCredential({ credential, password }),
    })
  }
  // An id with none of these prefixes keeps its text as it was.
  return stored.credential
}

async function moveSecret<Secret>({
  credential,
  oldPassword,
  newPassword,
  open,
  seal,
}: Passwords & {
  credential: string
  open: (args: { credential: string; password: string }) => Promise<Secret>
  seal: (args: { secret: Secret; password: string }) => Promise<string>
}): Promise<string> {
  const secret = await open({ credential, password: oldPassword })
  const moved = await seal({ secret, password: newPassword })
  // The old text is the last one soon: the daily copy follows at once.
  const readBack = await open({ credential: moved, password: newPassword })
  // The two opened secrets may be separate objects, so their text is compared, not their identity.
  if (stableStringify(readBack) !== stableStringify(secret)) {
    throw new KelvraLocalError('A secret could not be moved to the new password')
  }
  return moved
}
