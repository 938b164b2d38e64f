import { JsonRPCResponseError, KelvraInternalError, UnreadableAnswerError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { requestJson } from '../../base/nodes/requestJson'

/** A node of the user's own: how far it has come, and the way to send through it. */
export class ClientCustomRpcAlgo {
  private readonly url: string

  constructor(url: string | undefined) {
    if (!url) throw new KelvraInternalError('rpcUrl is required')
    this.url = url.replace(/\/+$/, '')
  }

  /** By the hash of its first block, a network is told from all others. */
  async getInfo(): Promise<{ genesisHash: unknown; lastRound: number }> {
    const { 'genesis-hash': genesisHash, 'last-round': lastRound } = await this.get('/v2/transactions/params')
    if (typeof lastRound !== 'number') throw new UnreadableAnswerError('The node gave no readable answer')
    return { genesisHash, lastRound }
  }

  /** Gives the transaction's id. */
  async sendRawTransaction(bytes: Uint8Array): Promise<string> {
    const { txId } = await this.ask('/v2/transactions', bytes)
    if (typeof txId !== 'string') throw new UnreadableAnswerError('The node gave no transaction id')
    return txId
  }

  get(path: string): Promise<Record<string, unknown>> {
    return this.ask(path)
  }

  private async ask(path: string, body?: Uint8Array): Promise<Record<string, unknown>> {
    const answer = await requestJson({
      url: `${this.url}${path}`,
      ...(body && { method: 'POST', headers: { 'content-type': 'application/x-binary' }, body }),
    })
    const fields = readFields(answer)
    if (typeof fields.message === 'string') throw new JsonRPCResponseError(fields.message, answer)
    return fields
  }
}
