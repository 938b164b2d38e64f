/*
 * Passes a signed transaction to the node and answers with its hash, which is computed here from
 * the raw bytes.
 */
import { isHexString, keccak256 } from 'ethers'
import { ServerError } from '../../services/ServerError'
import { callNode } from '../callNode'
import type { EvmNetwork } from './createEvmNetwork'

export const sendTransaction = async ({
  network: { nodeUrl, node },
  tx,
  isSent,
}: {
  network: EvmNetwork
  tx: string
  isSent: boolean
}): Promise<string> => {
  if (!isHexString(tx)) throw new ServerError({ code: 400, message: 'tx must be hexadecimal' })
  const txid = keccak256(tx)
  if (isSent) return txid
  const { error } = await callNode({ nodeUrl, method: 'eth_sendRawTransaction', params: [tx] })
  // A node may reject a transaction it already has; that counts as sent, and other errors are
  // thrown.
  if (error && !(await node.getTransaction(txid))) throw new ServerError(error)
  return txid
}
