import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import { KelvraInternalError, ResponseError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { readAnswer } from './readAnswer'

export type JsonRpcCall = readonly [method: string, params?: readonly unknown[]]

/** Many public nodes refuse longer batches. */
const maxCallsPerBatch = 100

const describeCall = ([method, params = []]: JsonRpcCall, id: number) => ({
  jsonrpc: '2.0',
  id,
  method,
  params,
})

/** Speaks JSON-RPC with one node. Every call goes out once: a payment must not go out twice. */
export class JsonRPCRequest {
  private readonly url: string

  constructor(url: string) {
    if (!/^https?:\/\/./i.test(url)) throw new KelvraInternalError('Invalid rpc url')
    this.url = url
  }

  async call(method: string, params?: readonly unknown[]): Promise<unknown> {
    const answer = readAnswer(await this.send(describeCall([method, params], 0)))
    if ('error' in answer) throw answer.error
    return answer.result
  }

  /** One request. A call that the node refused has its error in place of a result; the others are unharmed. */
  async batchCall(calls: readonly JsonRpcCall[]): Promise<unknown[]> {
    if (calls.length === 0) return []
    const reply = await this.send(calls.map(describeCall))
    // A node that takes no batches, or not this one, answers with a single error.
    if (!Array.isArray(reply)) {
      const refusal = readAnswer(reply)
      throw 'error' in refusal
        ? refusal.error
        : new ResponseError('The node took a batch for one call', reply)
    }
    const answers = new Map(reply.filter(isPlainObject).map((answer) => [String(answer.id), answer]))
    return calls.map((_, id) => {
      const answer = readAnswer(answers.get(String(id)))
      return 'error' in answer ? answer.error : answer.result
    })
  }

  /** Like `batchCall`, for any number of calls in groups. The results are grouped alike. */
  async batchChunkCall(groups: readonly (readonly JsonRpcCall[])[]): Promise<unknown[][]> {
    const calls = groups.flat()
    const chunks = Array.from({ length: Math.ceil(calls.length / maxCallsPerBatch) }, (_, index) =>
      calls.slice(index * maxCallsPerBatch, (index + 1) * maxCallsPerBatch),
    )
    const results = (await Promise.all(chunks.map((chunk) => this.batchCall(chunk)))).flat()
    let start = 0
    return groups.map(({ length }) => results.slice(start, (start += length)))
  }

  private async send(body: unknown): Promise<unknown> {
    const reply = await platform.requests.send({
      url: this.url,
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
      timeoutMs: getTimeDurationMs({ seconds: 30 }),
    })
    const text = replyText(reply)
    try {
      // Also with a status of failure: the node's own words say more.
      return JSON.parse(text)
    } catch {
      const message = `The node can’t answer now (status ${reply.status}). Try again in a moment.`
      throw new ResponseError(message, text.slice(0, 500))
    }
  }
}
