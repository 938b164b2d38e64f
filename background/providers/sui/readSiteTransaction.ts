/*
 * Turns a site's transaction text into what the dialog takes. Whatever fails on the way reaches
 * the site as invalid parameters.
 */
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
    const address = suiDialect.readAddress(sender)
    const {
      sender: own,
      gasData: { owner: payer },
    } = tx.getData()
    // A transaction may leave its sender open, but one that names another account than the
    // connected one is refused.
    if (own && own !== address) throw new Error('Sender address mismatch')
    // True when the gas has an owner other than the sender. Editing is then switched off, since a
    // changed transaction would no longer match what the payer agreed to.
    const isPaidByOthers = Boolean(payer) && payer !== address
    return {
      rawTx: suiDialect.writeTransaction(tx),
      sender,
      ...(isPaidByOthers && { disableEditTx: true }),
    }
  })
