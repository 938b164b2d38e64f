import { UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { readLink } from '../transactions/encodedTx'

/** A node of the user's own: how far it has come, and the way to send through it. */
export class ClientCustomRpcFil extends JsonRPCRequest {
  async getBlockNumber(): Promise<number> {
    const head = await this.call('Filecoin.ChainHead', [])
    const height = isPlainObject(head) ? head.Height : undefined
    if (typeof height !== 'number') throw new UnreadableAnswerError('The node gave no readable answer')
    return height
  }

  async checkIsMainnet(): Promise<boolean> {
    return (await this.call('Filecoin.StateNetworkName', [])) === 'mainnet'
  }

  /** Gives the message's id. */
  async broadcastTransaction(rawTx: string): Promise<string> {
    const txid = readLink(await this.call('Filecoin.MpoolPush', [JSON.parse(rawTx)]))
    if (!txid) throw new UnreadableAnswerError('The node gave no id')
    return txid
  }
}
