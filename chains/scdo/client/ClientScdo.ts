/*
 * Asks a SCDO node over JSON-RPC for its block height and hands it signed transactions.
 */
import { UnreadableAnswerError } from '@shared/errors'
import { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'

/** Speaks with a node of the user's own. */
export class ClientScdo {
  private readonly rpc: JsonRPCRequest

  constructor({ url }: { url: string }) {
    this.rpc = new JsonRPCRequest(url)
  }

  async getBlockHeight(): Promise<{ blockHeight: number }> {
    const blockHeight = await this.rpc.call('scdo_getBlockHeight', [])
    // An answer such as the string "12" is refused too, so that Vault.readNode doesn't report a
    // height that isn't a number.
    if (typeof blockHeight === 'number') return { blockHeight }
    throw new UnreadableAnswerError('The node gave no readable answer')
  }

  async broadcastTransaction(transaction: unknown): Promise<unknown> {
    return this.rpc.call('scdo_addTx', [transaction])
  }
}
