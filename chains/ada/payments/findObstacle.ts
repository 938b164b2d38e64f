/*
 * Finds out whether other transactions have used up the coins of a payment. Ended transactions of
 * this device are asked first, which needs no fetch here; then each input's source is fetched to
 * see who consumed it. The first foreign spender decides the answer.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { findEndedSource } from '../../base/coins/findEndedSource'
import type { TxObstacle } from '../../base/types'
import type { EncodedTxAda } from '../transactions/encodedTx'

/** The outputs of a transaction in a block. Nothing while there is none. */
type FetchOutputs = (txid: string) => Promise<Record<string, unknown>[] | undefined>

const describeOutput = ({ address, amount }: Record<string, unknown>): string => {
  const values = Array.isArray(amount) ? amount.filter(isPlainObject) : []
  // Sorted, so that the order of tokens doesn't matter: 2 ADA alone gives the address, a comma and
  // lovelace:2000000.
  return [address, ...values.map(({ unit, quantity }) => `${unit}:${quantity}`).toSorted()].join()
}

/** What another transaction in a block has made of a payment's coins. Nothing while they are still there. */
export async function findObstacle({
  txid,
  encodedTx: { inputs, outputs },
  endedTxs,
  fetchOutputs,
}: {
  txid: string
  encodedTx: EncodedTxAda
  /** Of this device. */
  endedTxs: readonly AccountHistoryTx[]
  fetchOutputs: FetchOutputs
}): Promise<TxObstacle | undefined> {
  const ended = findEndedSource({ coins: inputs, endedTxs })
  if (ended) return ended

  for (const input of inputs) {
    const sources = await fetchOutputs(input.txid)
    const spender = sources?.find(({ output_index: vout }) => vout === input.vout)?.consumed_by_tx
    if (typeof spender !== 'string') continue
    // The payment has spent its own coin, so it is in a block and nothing stands in its way.
    if (spender === txid) return undefined
    // It is the same payment if each output that isn't change is found among the spender's; change
    // may differ, as may the fee.
    const paid = new Set(((await fetchOutputs(spender)) ?? []).map(describeOutput))
    const isSamePayment = outputs
      .filter(({ isChange }) => !isChange)
      .map(({ address, amount: quantity, assets }) =>
        describeOutput({ address, amount: [{ unit: 'lovelace', quantity }, ...assets] }),
      )
      .every((payment) => paid.has(payment))
    return { by: { txid: spender, isSamePayment } }
  }
  return undefined
}
