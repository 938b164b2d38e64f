import type { BackgroundApi } from '@background/api/BackgroundApi'
import { isPendingTx } from '@chains/display/history/isPendingTx'
import { vaultFactory } from '@chains/vaultFactory'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import { getApiAccount } from '../account/queries/getApiAccount'
import { compareTransfers } from './compareTransfers'
import { findHiddenTransfer } from './findHiddenTransfer'
import { omitReplacedTxs } from './paymentFamily'

type SameTransfer = Pick<AccountHistoryTx, 'id' | 'decodedTx'>

/** For so long, who pays the same once more may not have noticed that it went through. */
const recentMs = getTimeDurationMs({ minute: 10 })

/** A payment of this device that starts, waits, or has only just gone in, and pays the same recipient the same. */
export async function findSameTransfer({
  backgroundApi,
  decodedTxs,
  uuids,
  ...query
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  decodedTxs: DecodedTx[]
  /** Of the steps that are about to be sent: what they sent already is no other payment. */
  uuids: string[]
}): Promise<SameTransfer | undefined> {
  // Looked at first: it may get into the history meanwhile.
  const startingSends = [...backgroundApi.serviceJournal.startingSends]
  const account = await getApiAccount({ ...query, backgroundApi })
  const row = await backgroundApi.simpleDb.localHistory.getAccount(account)
  const { pendingTxs, confirmedTxs, payments } = row
  const isRecent = ({ id, decodedTx: { status } }: AccountHistoryTx) =>
    status === EDecodedTxStatus.Confirmed && Math.abs(Date.now() - (payments[id]?.settledAt ?? 0)) < recentMs
  const sent = [...omitReplacedTxs(pendingTxs), ...confirmedTxs.filter(isRecent)].find(
    (tx) =>
      !uuids.includes(payments[tx.id]?.signedTx.uuid ?? '') &&
      (isPendingTx(tx) || tx.isLocalCreated) &&
      decodedTxs.some((decodedTx) => compareTransfers({ decodedTx }, tx)),
  )
  const vault = await vaultFactory.getVault(query)
  const earlier = sent ?? (await findHiddenTransfer({ vault, row, decodedTxs }))
  if (earlier) return earlier
  // What became of these, only the other wallet knows.
  const asked = (await backgroundApi.simpleDb.askedPayments.getOfAccount(query)).find(
    (payment) =>
      payment.networkId === query.networkId &&
      !uuids.includes(payment.uuid) &&
      decodedTxs.some((decodedTx) => compareTransfers({ decodedTx }, payment)),
  )
  if (asked) return { id: asked.uuid, decodedTx: asked.decodedTx }
  for (const { unsignedTx, ...send } of startingSends) {
    const { uuid: id = '' } = unsignedTx
    const isOther = send.accountId !== query.accountId || send.networkId !== query.networkId
    if (isOther || uuids.includes(id)) continue
    const starting = {
      id,
      decodedTx: await backgroundApi.serviceSend.buildDecodedTx({ ...send, unsignedTx }),
    }
    if (decodedTxs.some((decodedTx) => compareTransfers({ decodedTx }, starting))) return starting
  }
  return undefined
}
