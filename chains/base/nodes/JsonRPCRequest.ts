import { JsonRPCResponseError, KelvraInternalError, ResponseError } from '@shared/errors'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { postToNode } from './postToNode'
import { readAnswer } from './readAnswer'
import type { Answer } from './readAnswer'

/** By place or by name. */
export type JsonRpcParams = readonly unknown[] | Readonly<Record<string, unknown>>
export type JsonRpcCall = readonly [method: string, params?: JsonRpcParams]

/** Many public nodes refuse longer batches. */
const maxCallsPerBatch = 100

/** Some nodes take no batches, or only short ones: how long the last one was that each has refused. */
const refusedBatches = new Map<string, { length: number; at: number }>()
/** It may only have been out of order, and one question at a time soon gets too many. */
const refusalLastsMs = getTimeDurationMs({ minute: 5 })

const describeCall = ([method, params = []]: JsonRpcCall, id: number) => ({
  jsonrpc: '2.0',
  id,
  method,
  params,
})

const checkIsLimit = ({ key }: ResponseError) => key === ETranslations.global_request_limit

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
    const { url } = this
    const refused = refusedBatches.get(url)
    const isRefused = refused && calls.length >= refused.length && checkIsRecent(refused.at, refusalLastsMs)
    if (calls.length < 2 || isRefused) return this.callOneByOne({ calls })
    try {
      return await this.sendBatch(calls)
    } catch (refusal) {
      if (!(refusal instanceof ResponseError) || checkIsLimit(refusal)) throw refusal
      const results = await this.callOneByOne({ calls, refusal })
      refusedBatches.set(url, { length: calls.length, at: Date.now() })
      return results
    }
  }

  /** Like `batchCall`, for any number of calls in groups. The results are grouped alike. */
  async batchChunkCall(groups: readonly (readonly JsonRpcCall[])[]): Promise<unknown[][]> {
    const calls = groups.flat()
    const chunks = splitIntoChunks({ items: calls, size: maxCallsPerBatch })
    const results = (await Promise.all(chunks.map((chunk) => this.batchCall(chunk)))).flat()
    let start = 0
    return groups.map(({ length }) => results.slice(start, (start += length)))
  }

  /** Fails with what the node has against the batch, also when it has left out a call or mixed them up. */
  private async sendBatch(calls: readonly JsonRpcCall[]): Promise<unknown[]> {
    const reply = await this.send(calls.map(describeCall))
    const list: unknown[] = Array.isArray(reply) ? reply : [reply]
    const errors = list.map(readAnswer).flatMap((answer) => ('error' in answer ? answer.error : []))
    const limit = errors.find(checkIsLimit)
    if (limit) throw limit
    const answers = new Map(list.filter(isPlainObject).map((answer) => [String(answer.id), answer]))
    const found = calls.map((_, id) => answers.get(String(id)))
    if (found.includes(undefined)) {
      const refusal = errors.length === list.length ? errors[0] : undefined
      throw refusal ?? new ResponseError('The node has left out a call', reply)
    }
    return found.map((answer) => toResult(readAnswer(answer)))
  }

  private async callOneByOne({
    calls,
    refusal,
  }: {
    calls: readonly JsonRpcCall[]
    /** What the node had against the batch. */
    refusal?: ResponseError
  }): Promise<unknown[]> {
    const results: unknown[] = []
    for (const call of calls) {
      const answer = readAnswer(await this.send(describeCall(call, 0)))
      if ('error' in answer) {
        const { error } = answer
        // It isn't about the call: the node would say so whatever the question.
        const isOfNode = !(error instanceof JsonRPCResponseError) || checkIsLimit(error)
        // Some refuse a batch for one method that they don't know, or for one contract that fails.
        const isOfCall = results.length > 0 || /revert/i.test(error.message)
        const isOfAll = !isOfCall && error.message === refusal?.message
        if (isOfNode || isOfAll) throw error
      }
      results.push(toResult(answer))
    }
    return results
  }

  private send(body: unknown): Promise<unknown> {
    return postToNode({ url: this.url, body })
  }
}
