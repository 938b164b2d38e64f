import { Transaction } from '@scure/btc-signer'
import { replyText } from '@platform/ports/replyText'
import type { RequestOptions } from '@platform/ports/requests'
import { InvalidTransferValue, KelvraLocalError, ResponseError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { createStatusError } from '../../base/nodes/createStatusError'
import { requestNode } from '../../base/nodes/requestNode'

/** Addresses of web pages have their limits. */
const MAX_HEX_IN_PATH = 499

/** What a node says of a transaction that it has, in its memory or in a block. */
const knownWords = /already in block ?chain|already in utxo set|txn-already-(known|in-mempool)/i

/** Speaks with an indexer of the user's own, by version 2 of the Blockbook API. */
export class ClientBtc {
  private readonly baseURL: string

  constructor(baseURL: string) {
    this.baseURL = baseURL.replace(/\/+$/, '')
  }

  async getInfo(): Promise<{ bestBlockNumber: number; isReady: boolean; coin: string }> {
    const { blockbook } = await this.send('/api/v2')
    if (!isPlainObject(blockbook)) throw new ResponseError('The endpoint is no Blockbook indexer', blockbook)
    const bestBlockNumber = Number(blockbook.bestHeight)
    const isReady = Number.isFinite(bestBlockNumber) && bestBlockNumber > 0
    return { bestBlockNumber, isReady, coin: String(blockbook.coin) }
  }

  /** Gives the transaction's id. */
  async broadcastTransaction(rawTxHex: string): Promise<string> {
    const path = '/api/v2/sendtx/'
    const { result, error } =
      rawTxHex.length <= MAX_HEX_IN_PATH
        ? await this.send(`${path}${rawTxHex}`)
        : await this.send(path, {
            method: 'POST',
            headers: { 'content-type': 'text/plain' },
            body: rawTxHex,
          })
    if (typeof error === 'string') {
      if (knownWords.test(error)) return getTxid(rawTxHex)
      throw error.includes('-26: dust') ? new InvalidTransferValue() : quoting(new KelvraLocalError(error))
    }
    // Whether it was sent is open then, which an empty id would hide.
    if (typeof result !== 'string') throw new ResponseError('The endpoint gave no transaction id', result)
    return result
  }

  /** As the indexer answers, also when it says what is wrong. */
  async get(path: string): Promise<Record<string, unknown>> {
    return this.send(path)
  }

  private async send(
    path: string,
    options: Pick<RequestOptions, 'method' | 'headers' | 'body'> = {},
  ): Promise<Record<string, unknown>> {
    const reply = await requestNode({ ...options, url: `${this.baseURL}${path}` })
    const text = replyText(reply)
    try {
      // Also with a status of failure: the node's own words say more.
      const answer: unknown = JSON.parse(text)
      if (isPlainObject(answer)) return answer
    } catch {
      // No JSON: told below.
    }
    throw createStatusError(reply, text)
  }
}

export const getTxid = (rawTxHex: string): string =>
  Transaction.fromRaw(bytesHelpers.hexToBytes(rawTxHex), {
    allowUnknownInputs: true,
    allowUnknownOutputs: true,
    allowUnknownVersion: true,
    disableScriptCheck: true,
  }).id
