import { KelvraInternalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { postToNode } from './postToNode'
import { readAnswer } from './readAnswer'
import type { Answer } from './readAnswer'

/** By place or by name. */
export type JsonRpcParams = readonly unknown[] | Readonly<Record<string, unknown>>
export type JsonRpcCall = readonly [method: string, params?: JsonRpcParams]

/** Many public nodes refuse longer batches. */
const maxCallsPerBatch = 100

const describeCall = ([method, params = []]: JsonRpcCall, id: number) => ({
  jsonrpc: '2.0',
  id,
  method,
  params,
})

const toResult = (answer: Answer): unknown => ('error' in answer ? answer.error : answer.result)

/** Speaks JSON-RPC with one node. A single call goes out once: a payment must not go out twice. */
export class JsonRPCRequest {
  private readonly url: string

  constructor(url: string) {
    if (!/^https?:\/\/./i.test(url)) throw new KelvraInternalError('Invalid rpc url')
    this.url = url
  }

  async call(method: string, params?: JsonRpcParams): Promise<unknown> {
    const answer = readAnswer(await this.send(describeCall([method, params], 0)))
    if ('error' in answer) throw answer.error
    return answer.result
  }

  /**
   * One request, for questions only. A call that the node refused has its error in place of a result; the others are
   * unharmed.
   */
  async batchCall(calls: readonly JsonRpcCall[]): Promise<unknown[]> {
    if (calls.length === 0) return []
    const reply = await this.send(calls.map(describeCall))
    if (!Array.isArray(reply)) return this.callOneByOne({ calls, refusal: readAnswer(reply) })
    const answers = new Map(reply.filter(isPlainObject).map((answer) => [String(answer.id), answer]))
    return calls.map((_, id) => toResult(readAnswer(answers.get(String(id)))))
  }

  /** Like `batchCall`, for any number of calls in groups. The results are grouped alike. */
  async batchChunkCall(groups: readonly (readonly JsonRpcCall[])[]): Promise<unknown[][]> {
    const calls = groups.flat()
    const chunks = splitIntoChunks({ items: calls, size: maxCallsPerBatch })
    const results = (await Promise.all(chunks.map((chunk) => this.batchCall(chunk)))).flat()
    let start = 0
    return groups.map(({ length }) => results.slice(start, (start += length)))
  }

  /** Some nodes take no batches, or only short ones, and answer others with a single error. */
  private async callOneByOne({
    calls,
    refusal,
  }: {
    calls: readonly JsonRpcCall[]
    refusal: Answer
  }): Promise<unknown[]> {
    const results: unknown[] = []
    for (const call of calls) {
      const answer = readAnswer(await this.send(describeCall(call, 0)))
      // It wasn't about the batch: whoever asks too often is told so whatever the question.
      if ('error' in answer && 'error' in refusal && answer.error.message === refusal.error.message) {
        throw answer.error
      }
      results.push(toResult(answer))
    }
    return results
  }

  private send(body: unknown): Promise<unknown> {
    return postToNode({ url: this.url, body })
  }
}
