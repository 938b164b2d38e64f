/*
 * Asks a node over HTTP for its height and network number, and hands it signed transactions.
 * Answers to both GET and POST pass through `readAnswer`, so the methods take fields only from a
 * plain object without a `detail`; anything else throws.
 */
import { JsonRPCResponseError, KelvraInternalError, UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { postToNode } from '../../base/nodes/postToNode'
import { requestJson } from '../../base/nodes/requestJson'

/** Speaks with a node of the user's own. */
export class ClientAlph {
  private readonly url: string

  constructor({ url }: { url: string }) {
    if (!/^https?:\/\/./i.test(url)) throw new KelvraInternalError('Invalid rpc url')
    this.url = url.replace(/\/+$/, '')
  }

  async getHeight(): Promise<number> {
    const { currentHeight } = await this.get('/blockflow/chain-info?fromGroup=0&toGroup=0')
    if (typeof currentHeight === 'number') return currentHeight
    throw new UnreadableAnswerError('The node gave no readable answer')
  }

  /** 0 for the main network. */
  async getNetworkNumber(): Promise<unknown> {
    return (await this.get('/infos/chain-params')).networkId
  }

  /** Gives the transaction's id. */
  async submit(signed: unknown): Promise<string> {
    const { txId } = readAnswer(await postToNode({ url: `${this.url}/transactions/submit`, body: signed }))
    return typeof txId === 'string' ? txId : ''
  }

  async get(path: string): Promise<Record<string, unknown>> {
    return readAnswer(await requestJson({ url: `${this.url}${path}` }))
  }
}

/** Failures come as an answer, too. */
function readAnswer(answer: unknown): Record<string, unknown> {
  if (!isPlainObject(answer)) throw new UnreadableAnswerError('The node gave no readable answer')
  // Even a `detail` of null counts as a failure.
  if (answer.detail === undefined) return answer
  throw new JsonRPCResponseError(String(answer.detail), answer)
}
