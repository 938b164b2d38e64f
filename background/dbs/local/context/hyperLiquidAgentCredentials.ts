/*
 * Keeps agent credentials, encrypted, in the same store as other credentials. The id is built from
 * user address and agent name, so one is found without decrypting any; listing and removing all go
 * by the prefix of the id. Adding and updating both encrypt through writeEncrypted and differ in
 * whether the record has to be new or present.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { HYPERLIQUID_AGENT_CREDENTIAL_PREFIX } from '@shared/constants/perps'
import type { DBCredential } from '@shared/types/dbCredential'
import { decryptHyperLiquidAgentCredential, encryptHyperLiquidAgentCredential } from '@secret/index'
import type { HyperLiquidAgentCredential } from '@secret/index'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { txAddRecords, txUpdateRecords } from '../storage/writeRecords'
import { getAllCredentials, removeCredentials } from './credentials'
import { writeEncrypted } from './writeEncrypted'

/**
 * The password serves twice: for encrypting the agent, and for writeEncrypted, which refuses to
 * store the result if the password was changed in the meantime.
 */
type AgentToWrite = { db: LocalDatabase; credential: HyperLiquidAgentCredential; password: string }

/** An agent that is stored already fails. */
export async function addHyperLiquidAgentCredential({ db, credential: agent, password }: AgentToWrite) {
  const id = accountHelpers.buildHyperLiquidAgentCredentialId(agent)
  await writeEncrypted({
    db,
    password,
    encrypt: () => encryptHyperLiquidAgentCredential({ credential: agent, password }),
    write: ({ tx, credential }) => txAddRecords({ tx, name: 'Credential', records: [{ id, credential }] }),
  })
  return { credentialId: id }
}

/** An agent that isn't stored yet fails. */
export async function updateHyperLiquidAgentCredential({ db, credential: agent, password }: AgentToWrite) {
  const id = accountHelpers.buildHyperLiquidAgentCredentialId(agent)
  await writeEncrypted({
    db,
    password,
    encrypt: () => encryptHyperLiquidAgentCredential({ credential: agent, password }),
    write: ({ tx, credential }) =>
      txUpdateRecords({
        tx,
        name: 'Credential',
        ids: [id],
        // Replaces the encrypted text only; the record keeps its id, as address and name are the
        // same.
        updater: (record) => Object.assign(record, { credential }),
      }),
  })
  return { credentialId: id }
}

export async function getHyperLiquidAgentCredential({
  db,
  userAddress,
  agentName,
  password,
}: {
  db: LocalDatabase
  userAddress: string
  agentName: string
  password: string
}): Promise<HyperLiquidAgentCredential | undefined> {
  const id = accountHelpers.buildHyperLiquidAgentCredentialId({ userAddress, agentName })
  const stored = db.get({ store: 'Credential', id })
  // With nothing stored the result is undefined and the password is not used, so a wrong one shows
  // only when there is something to decrypt.
  return stored && decryptHyperLiquidAgentCredential({ credential: stored.credential, password })
}

/**
 * The records come still encrypted, which is why no password is needed.
 */
export const getAllHyperLiquidAgentCredentials = ({ db }: { db: LocalDatabase }): DBCredential[] =>
  getAllCredentials({ db }).filter(({ id }) => id.startsWith(HYPERLIQUID_AGENT_CREDENTIAL_PREFIX))

/** Tells how many there were. */
export async function removeAllHyperLiquidAgentCredentials({ db }: { db: LocalDatabase }): Promise<number> {
  const credentials = getAllHyperLiquidAgentCredentials({ db })
  // Spares an empty write when there are no agents.
  if (credentials.length > 0) await removeCredentials({ db, credentials })
  // Counted before the removal, so one that disappears in between is still included.
  return credentials.length
}
