/*
 * Asks a node at a given URL directly for its block count and network number, and hands it signed
 * transactions.
 */
import { UnreadableAnswerError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { readBlockCount } from './ClientNeo'

/** A node of the user's own. */
export class ClientCustomRpcNeo extends JsonRPCRequest {
  async getBlockCount(): Promise<number> {
    return readBlockCount(await this.call('getblockcount', []))
  }

  /** Tells networks apart. */
  async getMagic(): Promise<number> {
    // A missing number becomes NaN, which as text equals no numeric chain id.
    return Number(readFields(readFields(await this.call('getversion', [])).protocol).network)
  }

  /** Gives the transaction's id. */
  async sendRawTransaction(rawTx: string): Promise<string> {
    const { hash } = readFields(await this.call('sendrawtransaction', [rawTx]))
    // The node has answered by now, so the payment may have been accepted all the same.
    if (typeof hash !== 'string') throw new UnreadableAnswerError('The node gave no transaction id')
    return hash
  }
}
