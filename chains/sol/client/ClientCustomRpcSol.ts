import { UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'

/** A node of the user's own: whether it can be relied on, and the way to send through it. */
export class ClientCustomRpcSol extends JsonRPCRequest {
  async getInfo(): Promise<{ bestBlockNumber: number; isReady: boolean }> {
    const [epoch, health] = await this.batchCall([['getEpochInfo'], ['getHealth']])
    if (epoch instanceof Error) throw epoch
    const slot = isPlainObject(epoch) ? epoch.absoluteSlot : undefined
    return { bestBlockNumber: Number(slot), isReady: health === 'ok' }
  }

  /** Gives the transaction's id. */
  async broadcastTransaction(rawTx: string, options?: Record<string, unknown>): Promise<string> {
    // By itself, a node tries it out on final blocks, which don't know a new blockhash for some seconds.
    const defaults = { encoding: 'base64', preflightCommitment: 'confirmed' }
    const txid = await this.call('sendTransaction', [rawTx, { ...defaults, ...options }])
    if (typeof txid !== 'string') throw new UnreadableAnswerError('The node gave no transaction id')
    return txid
  }
}
