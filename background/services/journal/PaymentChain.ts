import type { TxObstacle, TxRefusal } from '@chains/base/types'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { KeptPayment } from '@shared/types/keptPayment'

/** What the journal asks of the network of a payment. It is handed in, so that a test can lose any answer. */
export type PaymentChain = {
  /** The chain's lists may call a payment a success that moved nothing. Only the details tell. */
  hasVagueLists?: boolean
  /** One attempt. Rejects unless the network says that it has the payment now. */
  broadcast: (payment: KeptPayment, tx: AccountHistoryTx) => Promise<void>
  readRefusal: (error: unknown, payment: KeptPayment) => TxRefusal | undefined
  /** Whether the network has it, in a block or waiting for one. Undefined when nobody can tell. */
  isKnown: (txid: string) => Promise<boolean | undefined>
  /** The entry as its block has settled it. Nothing while there is none, or nobody can tell. */
  readSettled: (tx: AccountHistoryTx) => Promise<AccountHistoryTx | undefined>
  /**
   * What has become of a settled entry: the chain may have taken its block back, or tell by now what else it has moved.
   * Nothing when there is no news.
   */
  readAgain: (tx: AccountHistoryTx) => Promise<AccountHistoryTx | 'undone' | undefined>
  /** Why a payment can't get into a block any more. Nothing while it may, or nobody can tell. */
  findObstacle: (tx: AccountHistoryTx) => Promise<TxObstacle | undefined>
  /** What a settled transaction has used up and no other one can use, such as its nonce. */
  listClaims: (tx: AccountHistoryTx) => Promise<string[]>
  /** Gives those transactions of one account that an accelerator has taken up, marked as such. */
  findAccelerated: (txs: AccountHistoryTx[]) => Promise<AccountHistoryTx[]>
}
