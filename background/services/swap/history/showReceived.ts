import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { ApiAccount } from '../../account/queries/ApiAccount'
import { readTxOutcome } from '../../journal/getTxOutcome'
import { isAmount } from './isAmount'

type Received = {
  backgroundApi: BackgroundApi
  findPayer: () => Promise<ApiAccount>
  /** Of any transaction of the payment. */
  txId: string
  amount: string
  payout?: SwapTxInfo['payout']
  payoutTxId?: string
}

/** What pays for a swap stands in the history with what it was to bring, until it is known what it has brought. */
export const showReceived = ({
  backgroundApi,
  findPayer,
  txId,
  amount: told,
  payout,
  payoutTxId,
}: Received): Promise<void> =>
  runAndLogFailure('The history could not be told what a swap has brought', async () => {
    const payer = await findPayer()
    const outcome = await readTxOutcome({ ...payer, backgroundApi, txId })
    const change = (tx: AccountHistoryTx): AccountHistoryTx => {
      const { decodedTx, swapInfo } = tx
      if (!swapInfo || decodedTx.txid !== outcome?.txId) return tx
      const { receiver } = swapInfo
      const amount = isAmount({ amount: told, decimals: receiver.token.decimals }) ? told : ''
      return { ...tx, swapInfo: { ...swapInfo, receiver: { ...receiver, amount }, payout, payoutTxId } }
    }
    await backgroundApi.simpleDb.localHistory.changeAccount(payer, (row) => ({
      ...row,
      // The server may know of its block first.
      pendingTxs: row.pendingTxs.map(change),
      confirmedTxs: row.confirmedTxs.map(change),
    }))
    appEventBus.emit(EAppEventBusNames.HistoryTxStatusChanged, undefined)
  })
