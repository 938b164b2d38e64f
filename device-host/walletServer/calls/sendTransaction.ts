import { keccak256 } from 'ethers'
import type { Call } from '../Call'
import { callNode } from '../chain/callNode'
import { readHex, readNetwork } from '../readInput'
import { WalletServerError } from '../WalletServerError'

export const sendTransaction: Call<'sendTransaction'> = async (context) => {
  const { nodeUrl, node } = readNetwork(context)
  const tx = readHex(context.input, 'tx')
  const txid = keccak256(tx)
  if (context.input.disableBroadcast === true) return { result: txid }
  const { error } = await callNode({ nodeUrl, method: 'eth_sendRawTransaction', params: [tx] })
  // A repeated send of what the node has already is no failure: the first answer may have got lost.
  if (error && !(await node.getTransaction(txid))) throw new WalletServerError(error)
  return { result: txid }
}
