/*
 * Talks to one Aptos node by its address. Questions and signed transactions take the same way out,
 * where an error in the answer's body is thrown. What comes back is checked before use.
 */
import type { RequestOptions } from '@platform/ports/requests'
import { JsonRPCResponseError, KelvraInternalError, UnreadableAnswerError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { requestJson } from '../../base/nodes/requestJson'

export type LedgerInfo = {
  chainId: number
  blockHeight: number
  /** By the network's own clock, in whole seconds since 1970. */
  timestampSecs: bigint
}

export function readLedgerInfo(answer: unknown): LedgerInfo {
  const { chain_id, block_height, ledger_timestamp } = readFields(answer)
  // The chain's id has to be a number, while height and time may be text, as Aptos writes its
  // large numbers.
  if (
    !Number.isSafeInteger(chain_id) ||
    ![block_height, ledger_timestamp].every((n) => /^\d{1,20}$/.test(String(n)))
  ) {
    throw new UnreadableAnswerError('The node didn’t tell how far it has come')
  }
  // The node counts in microseconds: 1700000000123456 becomes 1700000000, the rest being cut off.
  return {
    chainId: Number(chain_id),
    blockHeight: Number(block_height),
    timestampSecs: BigInt(String(ledger_timestamp)) / 1_000_000n,
  }
}

/** A node of the user's own. Its address may name the version of the interface, or leave it out. */
export class ClientCustomRpcAptos {
  private readonly url: string

  constructor(rpc: string) {
    if (!/^https?:\/\/./i.test(rpc)) throw new KelvraInternalError('Invalid rpc url')
    const base = rpc.replace(/\/$/, '')
    this.url = /\/v\d+$/.test(base) ? base : `${base}/v1`
  }

  async getLedgerInfo(): Promise<LedgerInfo> {
    return readLedgerInfo(await this.get('/'))
  }

  /** Gives the transaction's id. */
  async submitTransaction(rawTx: string): Promise<string> {
    const answer = await this.send('/transactions', {
      method: 'POST',
      headers: { 'content-type': 'application/x.aptos.signed_transaction+bcs' },
      body: bytesHelpers.hexToBytes(rawTx),
    })
    const { hash } = readFields(answer)
    if (typeof hash !== 'string') throw new UnreadableAnswerError('The node gave no transaction id')
    return hash
  }

  get(path: string): Promise<unknown> {
    return this.send(path)
  }

  private async send(path: string, options: Omit<RequestOptions, 'url'> = {}): Promise<unknown> {
    const answer = await requestJson({ ...options, url: `${this.url}${path}` })
    // Answers that aren't plain objects, such as lists, pass through untouched. The thrown error
    // takes the whole answer along, so its error_code can still be read.
    if (!isPlainObject(answer) || answer.error_code === undefined) return answer
    throw new JsonRPCResponseError(String(answer.message || answer.error_code), answer)
  }
}
