/*
 * Talks to a Kaspa node over REST and turns refusals within its answers into errors. Both get and
 * sendRawTransaction go through send, which joins the path to the base address and passes the
 * parsed answer to readAnswer.
 */
import type { RequestOptions } from '@platform/ports/requests'
import { JsonRPCResponseError, KelvraInternalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { requestJson } from '../../base/nodes/requestJson'

/** Failures come as an answer, too. */
export function readAnswer(answer: unknown): unknown {
  // If both are there, detail wins over error. An empty text counts as no failure.
  const words = isPlainObject(answer) ? (answer.detail ?? answer.error) : undefined
  if (!words) return answer
  throw new JsonRPCResponseError(typeof words === 'string' ? words : JSON.stringify(words), answer)
}

/** The score counts blocks. */
export function readNetworkInfo(info: unknown): { virtualDaaScore: string; networkName?: string } {
  const { virtualDaaScore, networkName } = readFields(info)
  // The score may come as a number or as text. A missing one becomes the text "undefined" and
  // fails here, which unmasks an address that isn't a Kaspa node.
  if (!/^\d+$/.test(String(virtualDaaScore))) throw new KelvraInternalError('Invalid rpc url')
  return {
    virtualDaaScore: String(virtualDaaScore),
    networkName: networkName === undefined ? undefined : String(networkName),
  }
}

/** Speaks with an endpoint of the user's own, by the REST interface of Kaspa's nodes. */
export class RestAPIClient {
  private readonly baseURL: string

  constructor(url: string) {
    if (!/^https?:\/\/./i.test(url)) throw new KelvraInternalError('Invalid rpc url')
    // Paths bring their own leading slash.
    this.baseURL = url.replace(/\/+$/, '')
  }

  async getNetworkInfo(): Promise<{ virtualDaaScore: string; networkName?: string }> {
    return readNetworkInfo(await this.get('/info/network'))
  }

  /** Gives the transaction's id. */
  async sendRawTransaction(rawTx: string): Promise<string> {
    const answer = await this.send('/transactions', {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: rawTx,
    })
    // An answer without an id gives an empty text and doesn't throw.
    return isPlainObject(answer) ? String(answer.transactionId ?? '') : ''
  }

  get(path: string): Promise<unknown> {
    return this.send(path)
  }

  private async send(path: string, options: Omit<RequestOptions, 'url'> = {}): Promise<unknown> {
    return readAnswer(await requestJson({ ...options, url: `${this.baseURL}${path}` }))
  }
}
