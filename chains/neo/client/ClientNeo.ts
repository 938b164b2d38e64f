import { UnreadableAnswerError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { askNode } from '../../base/nodes/askNode'
import type { VaultBackground } from '../../base/types'

/** What the wallet asks of the network's node. */
export class ClientNeo {
  private readonly node: { networkId: string; backgroundApi: VaultBackground }

  constructor(node: { networkId: string; backgroundApi: VaultBackground }) {
    this.node = node
  }

  /** The number of the next one. */
  async getBlockCount(): Promise<number> {
    return readBlockCount(await this.ask('getblockcount', []))
  }

  /** Of a token, as its contract tells them. Nothing where it fails. */
  async getDecimals(token: string): Promise<number | undefined> {
    const { state, stack } = readFields(await this.ask('invokefunction', [token, 'decimals', []]))
    const { value } = readFields(Array.isArray(stack) ? stack[0] : undefined)
    return state === 'HALT' && typeof value === 'string' ? Number(value) : undefined
  }

  /** In a block, or waiting for one. */
  async checkIsKnown(txid: string): Promise<boolean> {
    try {
      return (await this.ask('getrawtransaction', [txid, true])) !== null
    } catch (error) {
      if (error instanceof Error && /unknown transaction/i.test(error.message)) return false
      throw error
    }
  }

  private ask(method: string, params: unknown[]): Promise<unknown> {
    return askNode({ ...this.node, method, params })
  }
}

export function readBlockCount(count: unknown): number {
  if (count == null) throw new UnreadableAnswerError('Invalid block count: result is null or undefined')
  if (typeof count === 'number' && count >= 0) return count
  throw new UnreadableAnswerError('Invalid block count: expected a non-negative number')
}
