/*
 * Sends a raw transaction and returns its id. If the node refuses, the refreshed index decides: a
 * transaction that it already holds counts as sent.
 */
import type { BlockIndex } from './createBlockIndex'
import type { BitcoinNode } from './startLitecoind'

export const sendTransaction = async ({
  node: { call },
  index,
  tx,
  isSent = false,
}: {
  node: BitcoinNode
  index: BlockIndex
  /** Hex. */
  tx: string
  isSent?: boolean
}): Promise<string> => {
  const { txid } = await call<{ txid: string }>('decoderawtransaction', tx)
  if (isSent) return txid
  return call<string>('sendrawtransaction', tx).catch(async (error: unknown) => {
    await index.refresh()
    if (index.getTx(txid)) return txid
    throw error
  })
}
