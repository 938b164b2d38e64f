import { Transaction } from '@mysten/sui/transactions'
import { suiDialect } from '@chains/sui/SuiDialect'
import type { EncodedTxSui } from '@chains/sui/transactions/encodedTx'
import { readOrRefuse } from '../readOrRefuse'

/** What a site has built, in any form that the chain's library reads. */
export const readSiteTransaction = ({
  transaction,
  sender,
}: {
  transaction: unknown
  /** The connected account. */
  sender: string
}): EncodedTxSui =>
  readOrRefuse(() => {
    if (typeof transaction !== 'string' || !transaction) throw new Error('A transaction is needed')
    const tx = Transaction.from(transaction)
    const { sender: own } = tx.getData()
    if (own && own !== suiDialect.readAddress(sender)) throw new Error('Sender address mismatch')
    return { rawTx: suiDialect.writeTransaction(tx), sender }
  })
