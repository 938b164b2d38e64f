import type { BackgroundApi } from '@background/api/BackgroundApi'
import { toDecimal } from '@shared/numbers/toDecimal'
import { getApiAccount } from '../account/queries/getApiAccount'
import { createFamilies, omitReplacedTxs } from './paymentFamily'

/**
 * What waits is spent already, though the balance still has it. Ask this before the balance: a block that comes between
 * the two is then taken off twice for a moment, and never forgotten.
 */
export async function fetchWaitingSpends({
  backgroundApi,
  replacedId,
  ...query
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  /** The entry in whose place the next payment goes: only one of the two spends anything. */
  replacedId?: string
}): Promise<Record<string, string>> {
  const { serviceAccountProfile, serviceJournal, serviceNetwork, simpleDb } = backgroundApi
  const account = await getApiAccount({ ...query, backgroundApi })
  const readRow = () => simpleDb.localHistory.getAccount(account)
  if ((await readRow()).pendingTxs.length === 0) return {}

  const { nonceRequired } = await serviceNetwork.getVaultSettings(query)
  // Without nonces, only the payments themselves tell which of them the balance has felt already.
  if (!nonceRequired) await serviceJournal.look({ accounts: [account], toldTxs: [] })
  const row = await readRow()
  const { pendingTxs, payments } = row
  // Without an answer, all of them count as waiting.
  const settledNonces = nonceRequired
    ? await serviceAccountProfile
        .fetchAccountDetails({ ...query, withNonce: true })
        .then(({ nonce = 0 }) => nonce)
        .catch(() => 0)
    : 0
  const { rootOf } = createFamilies(row)
  const replacedTx = pendingTxs.find(({ id }) => id === replacedId)
  const replacedRoot = replacedTx && rootOf(replacedTx)
  const total: Record<string, string> = {}
  for (const tx of omitReplacedTxs(pendingTxs)) {
    const { order = settledNonces, spends = {} } = payments[tx.id]?.claims ?? {}
    if (order < settledNonces || rootOf(tx) === replacedRoot) continue
    for (const [token, amount] of Object.entries(spends)) {
      total[token] = toDecimal(total[token] ?? 0)
        .plus(amount)
        .toFixed()
    }
  }
  return total
}
