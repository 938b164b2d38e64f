import { KelvraLocalError } from '@shared/errors'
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
    const txid = await this.call('sendTransaction', [rawTx, { encoding: 'base64', ...options }])
    if (typeof txid !== 'string') throw new KelvraLocalError('The node gave no transaction id')
    return txid
  }
}
