/*
 * Searches an account's recent transactions for an accepted one that has spent a coin of the given
 * payment, and tells whether it pays the same outputs. The payment is rebuilt from its encoded
 * form, which gives its coins, id and scripts for the comparison.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { TxObstacle } from '../../base/types'
import { describeCoin } from '../../base/coins/describeCoin'
import { buildTokenTxs } from '../krc20/buildTokenTxs'
import type { EncodedTxKaspa } from '../transactions/encodedTx'
import { toTransaction } from '../transactions/kaspaTx'
import { getTxId } from '../transactions/hashes'

/**
 * Anything but a list counts as an empty one and entries that aren't objects are dropped, so an
 * odd answer finds no obstacle instead of throwing.
 */
const readList = (value: unknown) => (Array.isArray(value) ? value.filter(isPlainObject) : [])

/** What another transaction that the network has settled on has made of a payment's coins. Nothing while they are there. */
export function findObstacle({
  encodedTx,
  accountTxs,
}: {
  encodedTx: EncodedTxKaspa
  /** The newest ones of the account, as nodes tell them. */
  accountTxs: unknown
}): TxObstacle | undefined {
  const isToken = encodedTx.commitScriptHex !== undefined
  // Of a token's two halves, the first spends the account's coins. The second spends only what the
  // first one pays.
  const tx = isToken ? buildTokenTxs(encodedTx).commit : toTransaction({ encodedTx })
  const coins = new Set(tx.inputs.map(describeCoin))
  const spender = readList(accountTxs).find(
    ({ is_accepted: isAccepted, inputs }) =>
      isAccepted === true &&
      readList(inputs).some(({ previous_outpoint_hash: txid, previous_outpoint_index: vout }) =>
        coins.has(describeCoin({ txid: String(txid), vout: Number(vout) })),
      ),
  )
  // Once accepted, the payment itself is the spender of its coins, which is no obstacle.
  if (!spender || spender.transaction_id === getTxId(tx)) return undefined
  // The encoded outputs leave out change, so with one of them only the first output is compared. A
  // second try with another fee has other change and still counts as the same payment.
  const isSamePayment = tx.outputs
    .slice(0, encodedTx.outputs.length)
    .every(({ script, amount }) =>
      readList(spender.outputs).some(
        (output) => output.script_public_key === script && String(output.amount) === amount.toString(),
      ),
    )
  return { by: { txid: String(spender.transaction_id), isSamePayment } }
}
