import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { ApiAccount } from '../../account/queries/ApiAccount'
import { readTxOutcome } from '../../journal/getTxOutcome'
import { isAmount } from './isAmount'

type Received = {
  backgroundApi: BackgroundApi
  findPayer: () => Promise<ApiAccount>
  /** Of any transaction of the payment. */
  txId: string
  amount: string
}

/** What pays for a swap stands in the history with what it was to bring, until it is known what it has brought. */
export const showReceived = ({ backgroundApi, findPayer, txId, amount }: Received): Promise<void> =>
  runAndLogFailure('The history could not be told what a swap has brought', async () => {
    const payer = await findPayer()
    const outcome = await readTxOutcome({ ...payer, backgroundApi, txId })
    const change = (tx: AccountHistoryTx): AccountHistoryTx => {
      const { decodedTx, swapInfo } = tx
      if (!swapInfo || decodedTx.txid !== outcome?.txId) return tx
      const { receiver } = swapInfo
      return isAmount({ amount, decimals: receiver.token.decimals })
        ? { ...tx, swapInfo: { ...swapInfo, receiver: { ...receiver, amount } } }
        : tx
    }
    await backgroundApi.simpleDb.localHistory.changeAccount(payer, (row) => ({
      ...row,
      // The server may know of its block first.
      pendingTxs: row.pendingTxs.map(change),
      confirmedTxs: row.confirmedTxs.map(change),
    }))
  })
