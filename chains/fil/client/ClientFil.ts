import { UnreadableAnswerError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { askNode } from '../../base/nodes/askNode'
import type { VaultBackground } from '../../base/types'
import { readLink } from '../transactions/encodedTx'

const isNumber = (value: unknown): value is number => typeof value === 'number' && Number.isSafeInteger(value)
const refuse = (method: string): never => {
  throw new UnreadableAnswerError(`The node gave no readable answer to ${method}`)
}
const checkSays = (error: unknown, words: RegExp): boolean =>
  error instanceof Error && words.test(error.message)

/** What the wallet asks of the network's node. */
export class ClientFil {
  private readonly node: { networkId: string; backgroundApi: VaultBackground }

  constructor(node: { networkId: string; backgroundApi: VaultBackground }) {
    this.node = node
  }

  /** The first number that the account's messages in blocks haven't used. */
  async getSettledNonce(address: string): Promise<number> {
    const method = 'StateGetActor'
    try {
      const { Nonce: nonce } = readFields(await this.ask(method, [address, null]))
      return isNumber(nonce) ? nonce : refuse(method)
    } catch (error) {
      // Nobody has paid it yet.
      if (checkSays(error, /actor not found/i)) return 0
      throw error
    }
  }

  /** Likewise, with the messages that wait for a block. */
  async getWaitingNonce(address: string): Promise<number> {
    const method = 'MpoolGetNonce'
    const nonce = await this.ask(method, [address])
    return isNumber(nonce) ? nonce : refuse(method)
  }

  /** Nodes keep what they have been sent, also if it never gets into a block. */
  async getMessage(txid: string): Promise<{ from: string; nonce: number } | undefined> {
    const method = 'ChainGetMessage'
    try {
      const { From: from, Nonce: nonce } = readFields(await this.ask(method, [{ '/': txid }]))
      return typeof from === 'string' && isNumber(nonce) ? { from, nonce } : refuse(method)
    } catch (error) {
      if (checkSays(error, /(block|cid|message) not found|could not find/i)) return undefined
      throw error
    }
  }

  /** The id under which a message is in a block: another one where somebody paid more for the same. */
  async findInBlocks(txid: string): Promise<string | undefined> {
    const method = 'StateSearchMsg'
    const link = { '/': txid }
    // Nodes speak two versions, which differ here.
    const answer = await this.ask(method, [null, link, -1, true]).catch((error: unknown) => {
      if (checkSays(error, /param count/i)) return this.ask(method, [link])
      throw error
    })
    return answer === null ? undefined : readLink(readFields(answer).Message) || refuse(method)
  }

  private ask(method: string, params: unknown[]): Promise<unknown> {
    return askNode({ ...this.node, method: `Filecoin.${method}`, params })
  }
}
