/*
 * Finds out whether a payment's coins have been taken by another transaction. Dropped transactions
 * of this device are looked at first, as they need no request. Then the network is asked twice,
 * for the transactions that made the coins and for those that spent them. An empty result object
 * means that the coins are gone but nobody can be named.
 */
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { TxObstacle } from '../../base/types'
import type { IndexedTx } from '../indexer/readIndexedTx'
import { addressToScriptPk } from '../sdk/addresses'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { listPayments } from '../transactions/buildActions'

/** What another transaction in a block has made of a payment's coins. Nothing while they are still there. */
export async function findObstacle({
  txid,
  encodedTx,
  network,
  endedTxs,
  fetchTxs,
}: {
  txid: string
  encodedTx: BtcEncodedTx
  network: BtcForkNetwork
  /** Of this device. Their change will never exist. */
  endedTxs: readonly AccountHistoryTx[]
  /** Those that the network has. */
  fetchTxs: (txids: string[]) => Promise<IndexedTx[]>
}): Promise<TxObstacle | undefined> {
  const { inputs } = encodedTx
  // Several inputs may spend outputs of one transaction, which is then fetched once.
  const sourceIds = [...new Set(inputs.map((input) => input.txid))]
  const endedTx = endedTxs.find(
    ({ decodedTx }) => decodedTx.status === EDecodedTxStatus.Dropped && sourceIds.includes(decodedTx.txid),
  )
  if (endedTx) {
    const winner = endedTx.replacedBy?.txid
    return winner ? { by: { txid: winner, isSamePayment: false } } : {}
  }

  const sources = new Map((await fetchTxs(sourceIds)).map((tx) => [tx.txid, tx]))
  // An input whose source or output isn't found counts as unspent.
  const spentOutputs = inputs.flatMap((input) => {
    const output = sources.get(input.txid)?.outputs[input.vout]
    return output?.isSpent ? [output] : []
  })
  const spenderIds = new Set(spentOutputs.flatMap(({ spentBy }) => spentBy ?? []))
  // If the payment itself is among the spenders, it has reached the network and nothing stands in
  // its way.
  if (spentOutputs.length === 0 || spenderIds.has(txid)) return undefined
  const spenders = await fetchTxs([...spenderIds])
  // A spender outside a block doesn't count as an obstacle yet.
  const rival = spenders.find(({ isInBlock }) => isInBlock)
  // Without a name, the indexer has only told what is in blocks.
  if (!rival) return spenderIds.size === 0 ? {} : undefined

  // Script and value must both agree: 900 to the same address doesn't match a payment of 1000.
  const isPaidToo = ({ address, value }: { address: string; value: string }) => {
    const script = bytesHelpers.bytesToHex(addressToScriptPk({ address, network }))
    return rival.outputs.some((output) => output.script === script && output.value === value)
  }
  return { by: { txid: rival.txid, isSamePayment: listPayments(encodedTx).every(isPaidToo) } }
}
