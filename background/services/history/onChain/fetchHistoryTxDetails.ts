import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { getOnChainHistoryTxStatus } from '@chains/display/history/getOnChainHistoryTxStatus'
import { vaultFactory } from '@chains/vaultFactory'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { OnChainHistoryTxDetail } from '@shared/types/onChainHistory'
import { getApiAccount } from '../../account/queries/getApiAccount'

type HistoryTxDetailsQuery = {
  accountId: string
  networkId: string
  txid: string
  /** All coins that it spends and creates, also those of others. */
  withUTXOs?: boolean
  /** Also what a call has moved beside what its receipt proves. */
  withBalanceChanges?: boolean
  /** Corrects the stored entry. */
  fixConfirmedTxStatus?: boolean
  /** For an account that isn't stored. */
  accountAddress?: string
  xpub?: string
}

/** What the server or the network's node knows of a transaction. Null when it can't be asked. */
export async function fetchHistoryTxDetails({
  backgroundApi,
  accountId,
  networkId,
  txid,
  withUTXOs,
  withBalanceChanges,
  fixConfirmedTxStatus,
  accountAddress = '',
  xpub,
}: HistoryTxDetailsQuery & { backgroundApi: BackgroundApi }): Promise<OnChainHistoryTxDetail | null> {
  try {
    const query = { accountId, networkId }
    const given = { networkId, accountAddress, xpub }
    const account = await getApiAccount({ ...query, backgroundApi }).catch(() => given)
    const vault = await vaultFactory.getVault(query)
    const reply = await vault.fetchAccountHistoryDetail({
      ...query,
      ...(!withUTXOs && account),
      txid,
      withBalanceChanges,
    })
    const details = reply.data.data
    // Answers get mixed up on the way, and another transaction's success would pass for this one's.
    const { tx, eventId } = details.data
    if (![tx, eventId].some((name) => name?.toLowerCase() === txid.toLowerCase())) return null

    const status = getOnChainHistoryTxStatus(details.data.status)
    // A node that has dropped old blocks calls their transactions pending.
    if (fixConfirmedTxStatus && status !== EDecodedTxStatus.Pending) {
      const { localHistory } = backgroundApi.simpleDb
      void runAndLogFailure('The status of a transaction could not be stored', () =>
        localHistory.updateLocalHistoryConfirmedTxStatus({ ...account, txid, status }),
      )
    }
    return details
  } catch {
    return null
  }
}
