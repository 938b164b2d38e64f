import { UnreadableAnswerError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'

/** A node of the user's own: how far it has come, and the way to send through it. */
export class NearRpcClient extends JsonRPCRequest {
  async getBestBlock(): Promise<{ blockNumber: number; blockHash: string; chainId: string }> {
    const { chain_id, sync_info } = readFields(await this.call('status', []))
    const { latest_block_height, latest_block_hash } = readFields(sync_info)
    const blockNumber = Number(latest_block_height)
    if (!(blockNumber > 0)) throw new UnreadableAnswerError('The node gave no readable answer to status')
    return { blockNumber, blockHash: String(latest_block_hash), chainId: String(chain_id) }
  }

  /** Gives the transaction's id, once it is in a block. */
  async broadcastTransaction(rawTx: string): Promise<string> {
    const { transaction } = readFields(await this.call('broadcast_tx_commit', [rawTx]))
    const { hash } = readFields(transaction)
    if (typeof hash !== 'string') throw new UnreadableAnswerError('The node gave no transaction id')
    return hash
  }
}
