/*
 * Sends requests to one endpoint and turns its replies into parsed JSON or an error.
 * `latestBlock`, `submitTx` and `get` all end in `send`, which alone decides what counts as
 * success.
 */
import { replyText } from '@platform/ports/replyText'
import type { RequestOptions } from '@platform/ports/requests'
import { JsonRPCResponseError, KelvraInternalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { createStatusError } from '../../base/nodes/createStatusError'
import { requestNode } from '../../base/nodes/requestNode'

/** Speaks with an endpoint of the user's own, by the Blockfrost API. */
export class ClientAda {
  private readonly baseURL: string

  constructor(url: string) {
    if (!/^https?:\/\/./i.test(url)) throw new KelvraInternalError('Invalid rpc url')
    // Paths begin with a slash, so those at the end of the URL are cut off.
    this.baseURL = url.replace(/\/+$/, '')
  }

  async latestBlock(): Promise<{ height: number }> {
    const block = await this.get('/blocks/latest')
    // An answer without a usable height gives 0 instead of an error.
    return { height: Number((isPlainObject(block) && block.height) || 0) }
  }

  /** Takes a signed transaction, also as hex. */
  async submitTx(data: string | Uint8Array): Promise<unknown> {
    return this.send('/tx/submit', {
      method: 'POST',
      headers: { 'content-type': 'application/cbor' },
      body: bytesHelpers.toBuffer(data),
    })
  }

  get(path: string): Promise<unknown> {
    return this.send(path)
  }

  private async send(
    path: string,
    options: Pick<RequestOptions, 'method' | 'headers' | 'body'> = {},
  ): Promise<unknown> {
    const reply = await requestNode({ ...options, url: `${this.baseURL}${path}` })
    const answer = readJson(replyText(reply))
    // Success needs both a status below 400 and readable JSON, so an HTML page sent with 200 is an
    // error too.
    if (reply.status < 400 && answer !== undefined) return answer
    // The reason may stand in `message` or be the whole answer as a bare JSON string; one that
    // isn't text is written out as JSON. With no words at all, the status makes the error.
    const words = isPlainObject(answer) ? answer.message : answer
    if (words)
      throw new JsonRPCResponseError(typeof words === 'string' ? words : JSON.stringify(words), answer)
    throw createStatusError(reply)
  }
}

function readJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    // `JSON.parse` never returns undefined, so this can't be mistaken for an answer, not even for
    // `null`.
    return undefined
  }
}
