/*
 * Looks up all given transactions at once and returns them in the same order, settled or
 * unchanged.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { settlePendingTx } from './settlePendingTx'

/** Asks what has become of pending transactions. Gives each as it is now. */
export function checkPendingTxs({
  backgroundApi: { serviceHistory, serviceNetwork },
  pendingTxs,
}: {
  backgroundApi: BackgroundApi
  pendingTxs: AccountHistoryTx[]
}): Promise<AccountHistoryTx[]> {
  return Promise.all(
    pendingTxs.map(async (pendingTx) => {
      const { accountId, networkId, txid, owner: accountAddress, xpub } = pendingTx.decodedTx
      const [details, { useRemoteTxId }] = await Promise.all([
        serviceHistory.fetchHistoryTxDetails({ accountId, networkId, txid, accountAddress, xpub }),
        serviceNetwork.getVaultSettings({ networkId }),
      ])
      // Without details nothing is known, so the transaction stays pending and can be asked about
      // again. A lookup that throws, however, rejects the whole batch.
      return details ? settlePendingTx({ pendingTx, details: details.data, useRemoteTxId }) : pendingTx
    }),
  )
}
