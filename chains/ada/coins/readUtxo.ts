/*
 * Turns one entry of a node's coin list into an `AdaUtxo`, separating the coin's lovelace from its
 * tokens. An entry that lacks an essential field throws instead of being skipped.
 */
import { UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import type { AdaCoin } from '../transactions/encodedTx'

/** As the chain tells it. */
export type AdaUtxo = Omit<AdaCoin, 'path'> & {
  /** Programs read it: such a coin isn't spent as money. */
  datum_hash?: string
  /** A program that transactions refer to, and pay more for. */
  reference_script_hash?: string
}

const readText = (value: unknown) => (typeof value === 'string' ? value : undefined)

export function readUtxo(item: unknown): AdaUtxo {
  const fields = readFields(item)
  const { tx_hash: txid, output_index: vout, address, amount } = fields
  const values = Array.isArray(amount) ? amount.filter(isPlainObject) : []
  // Quantities stay text, so large ones lose no digits in a conversion to number.
  const assets = values.map(({ unit, quantity }) => ({ unit: String(unit), quantity: String(quantity) }))
  const coins = assets.find(({ unit }) => unit === 'lovelace')
  // The types are checked, not truthiness, because 0 is a valid output index.
  if (typeof txid !== 'string' || typeof vout !== 'number' || typeof address !== 'string' || !coins) {
    throw new UnreadableAnswerError('The network told no readable coin')
  }
  // A coin of 2000000 lovelace and 5 of a token gets `amount` "2000000" and one entry in `assets`.
  return {
    txid,
    vout,
    address,
    amount: coins.quantity,
    assets: assets.filter((asset) => asset !== coins),
    datum_hash: readText(fields.data_hash) ?? readText(fields.datum_hash),
    reference_script_hash: readText(fields.reference_script_hash),
  }
}
