import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { LocalHistoryRow } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import { askInTime } from '@chains/base/nodes/askInTime'
import { vaultFactory } from '@chains/vaultFactory'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import { getApiAccount } from '../account/queries/getApiAccount'
import { checkIsAlike } from './compareTransfers'
import { createNormalizer } from './createNormalizer'

const listRefused = ({ payments }: LocalHistoryRow): AccountHistoryTx[] =>
  Object.values(payments).flatMap(({ refused }) => refused ?? [])

/** One that was cancelled since isn't paid. */
const listLate = ({ pendingTxs, confirmedTxs, payments }: LocalHistoryRow): AccountHistoryTx[] =>
  [...pendingTxs, ...confirmedTxs].filter(
    ({ id, decodedTx: { status } }) =>
      payments[id]?.isLate && [EDecodedTxStatus.Pending, EDecodedTxStatus.Confirmed].includes(status),
  )

/**
 * The same payment from another account, told as refused there, that got in after all: whoever reads that a balance
 * doesn't cover it pays from where one does. What really was refused is no reason to ask.
 */
export async function findLateElsewhere({
  backgroundApi,
  accountIds,
  decodedTxs: shownTxs,
  ...query
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  decodedTxs: DecodedTx[]
  /** Those of the payer. `findSameTransfer` knows more of them. */
  accountIds: string[]
}): Promise<(Pick<AccountHistoryTx, 'id' | 'decodedTx'> & { isLate: boolean }) | undefined> {
  const { serviceJournal, simpleDb } = backgroundApi
  const rows = [...(await simpleDb.localHistory.getMarkedRows()).values()]
  const payerIds = new Set(
    rows
      .flatMap((row) => [...listRefused(row), ...listLate(row)])
      .filter(({ decodedTx }) => decodedTx.networkId === query.networkId)
      .map(({ decodedTx }) => decodedTx.accountId)
      .filter((accountId) => !accountIds.includes(accountId)),
  )
  if (payerIds.size === 0) return undefined
  const { normalizeTx, normalizeRow } = createNormalizer(await vaultFactory.getVault(query))
  const decodedTxs = await Promise.all(shownTxs.map(normalizeTx))
  const isSame = (tx: AccountHistoryTx) => decodedTxs.some((decodedTx) => checkIsAlike({ decodedTx }, tx))
  for (const accountId of payerIds) {
    const account = await getApiAccount({ ...query, accountId, backgroundApi }).catch(() => undefined)
    // It was removed meanwhile.
    if (!account) continue
    const readRow = async () => normalizeRow(await simpleDb.localHistory.getAccount(account))
    if (listRefused(await readRow()).some(isSame)) {
      await askInTime(() => serviceJournal.look({ accounts: [account], toldTxs: [], isBeforePayment: true }))
    }
    const late = listLate(await readRow()).find(isSame)
    if (late) return { ...late, isLate: true }
  }
  return undefined
}
