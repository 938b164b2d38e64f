import {
  getAccountMetasFromCompiledTransactionMessage,
  getBase64EncodedWireTransaction,
  isWritableRole,
} from '@solana/kit'
import { SYSTEM_PROGRAM_ADDRESS } from '@solana-program/system'
import { askInTime } from '../../base/nodes/askInTime'
import type { HoldingChange } from '../../base/types'
import type { ClientSol } from '../client/ClientSol'
import { readFee } from '../transactions/computeBudget'
import { readEncodedTx } from '../transactions/encodedTx'
import { readMessage } from '../transactions/message'
import { loadAccounts } from '../transactions/readInstructions'
import { checkNames, COUNTED_BYTES, countChanges, countedPrograms, listLost, nameCoins } from './countChanges'
import type { Change } from './countChanges'

/** The network counts so many for each account beside its own. */
const BYTES_OF_ALL = 128
/** More than an order's new accounts need. Whoever may close them gets back what they keep. */
const MOST_NEW_BYTES = 3000

/** What the transaction's new accounts have to keep, as for programs, or for somebody who hasn't had a token yet. */
async function countRent({
  client,
  changes,
  owner,
}: {
  client: Pick<ClientSol, 'getLeastBalance'>
  changes: Change[]
  owner: string
}): Promise<bigint> {
  const isOwn = (change: Change) =>
    countChanges({ changes: [change], traded: [] }).some((holding) => holding.owner === owner)
  const bytes = changes
    .filter(({ before, after }) => !before && after && after.lamports > 0n)
    .filter((change) => change.after?.program !== SYSTEM_PROGRAM_ADDRESS && !isOwn(change))
    .reduce((sum, { after }) => sum + BYTES_OF_ALL + (after?.data.length ?? 0), 0)
  if (bytes === 0) return 0n
  const each = (await client.getLeastBalance(0)) / BigInt(BYTES_OF_ALL)
  return each * BigInt(Math.min(bytes, MOST_NEW_BYTES))
}

/**
 * All that a transaction changes, as a node tries it out: it can only touch accounts that it names. The fee, which has a line
 * of its own, and what new accounts have to keep aren't counted. Nothing where it fails.
 */
export async function tryTransaction({
  client,
  encodedTx,
  owner,
  traded,
}: {
  client: ClientSol
  encodedTx: unknown
  owner: string
  traded: string[]
}): Promise<HoldingChange[] | undefined> {
  const message = readMessage(encodedTx)
  const loaded = await askInTime(() => loadAccounts({ client, message }))
  if (!loaded) return undefined
  const metas = getAccountMetasFromCompiledTransactionMessage(message, loaded)
  const touched = metas.filter(({ role }) => isWritableRole(role)).map(({ address }) => address)
  const states = await askInTime(() => client.getAccountStates({ addresses: touched, length: COUNTED_BYTES }))
  if (!states) return undefined
  const known = touched
    .map((address, index) => ({ address, before: states[index] }))
    .filter(({ before }) => !before || countedPrograms.includes(before.program) || checkNames(before, owner))
  const wire = getBase64EncodedWireTransaction(readEncodedTx(encodedTx))
  const addresses = known.map(({ address }) => address)
  const after = await askInTime(() => client.tryTransaction({ wire, addresses }))
  if (!after) return undefined
  const changes = known.map((change, index) => ({ ...change, after: after[index] }))
  const fee = message.staticAccounts[0] === owner ? readFee(message) : 0n
  const costs = fee + ((await askInTime(() => countRent({ client, changes, owner }))) ?? 0n)
  const [coin = ''] = nameCoins(traded)
  const counted = countChanges({ changes, traded }).map((change) =>
    change.owner === owner && change.token === coin ? { ...change, units: change.units + costs } : change,
  )
  return [...counted, ...listLost(changes, owner)]
}
