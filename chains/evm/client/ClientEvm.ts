import { UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'

const readNumber = (quantity: unknown): number =>
  typeof quantity === 'string' && /^0x[0-9a-f]+$/i.test(quantity) ? Number(quantity) : Number.NaN

/** What the wallet asks of an EVM node before it relies on it, and the way to send through it. */
export class ClientEvm extends JsonRPCRequest {
  async getInfo(): Promise<{ bestBlockNumber: number; isReady: boolean }> {
    const bestBlockNumber = readNumber(await this.call('eth_blockNumber'))
    return { bestBlockNumber, isReady: bestBlockNumber > 0 }
  }

  async getChainId(): Promise<{ chainId: number }> {
    return { chainId: readNumber(await this.call('eth_chainId')) }
  }

  /** Blocks of a chain without these fees have no base fee, or one of 0. */
  async checkEIP1559Support(): Promise<{ isEIP1559FeeEnabled: boolean }> {
    const block = await this.call('eth_getBlockByNumber', ['latest', false])
    if (!isPlainObject(block)) throw new UnreadableAnswerError('The node has no latest block')
    return { isEIP1559FeeEnabled: readNumber(block.baseFeePerGas) > 0 }
  }

  /** Gives the transaction's hash. */
  async broadcastTransaction(rawTx: string): Promise<string> {
    const txid = await this.call('eth_sendRawTransaction', [rawTx])
    if (typeof txid !== 'string') throw new UnreadableAnswerError('The node gave no transaction hash')
    return txid
  }
}
