import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { createFamilies, omitReplacedTxs } from './paymentFamily'

/**
 * The entry that a payment has now: of it and all that were sent in its place, the one in a block, or else the newest.
 * Nothing when this device doesn't know it any more.
 */
export async function findCurrentEntry({
  backgroundApi,
  entry,
}: {
  backgroundApi: BackgroundApi
  entry: AccountHistoryTx
}): Promise<AccountHistoryTx | undefined> {
  const { networkId, owner: accountAddress, xpub } = entry.decodedTx
  const row = await backgroundApi.simpleDb.localHistory.getAccount({ networkId, accountAddress, xpub })
  const { rootOf } = createFamilies(row)
  const root = rootOf(entry)
  const family = [...omitReplacedTxs(row.pendingTxs), ...row.confirmedTxs].filter((tx) => rootOf(tx) === root)
  const find = (status: EDecodedTxStatus) => family.find(({ decodedTx }) => decodedTx.status === status)
  return find(EDecodedTxStatus.Confirmed) ?? find(EDecodedTxStatus.Pending) ?? family[0]
}
