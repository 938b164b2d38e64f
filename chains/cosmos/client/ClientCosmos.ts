/*
 * Speaks to one node over its REST paths. Reads go through one GET helper, while broadcasting
 * posts the signed bytes and waits for the node's own check rather than for a block. An answer
 * that lacks the expected fields, or a broadcast with a nonzero code, ends as an error that
 * carries the answer's details.
 */
import { JsonRPCResponseError, KelvraInternalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { postToNode } from '../../base/nodes/postToNode'
import { requestJson } from '../../base/nodes/requestJson'

/** Beside some codes, nodes leave the words out. */
const WORDS_BY_CODE: Record<string, string> = {
  19: 'tx already in mempool',
  20: 'mempool is full',
  21: 'tx too large',
}

/** A node of the user's own. */
export class ClientCosmos {
  private readonly url: string

  constructor({ url }: { url: string }) {
    if (!/^https?:\/\/./i.test(url)) throw new KelvraInternalError('Invalid rpc url')
    // The paths bring their own leading slash, so trailing ones are cut here.
    this.url = url.replace(/\/+$/, '')
  }

  async get(path: string): Promise<Record<string, unknown>> {
    return readFields(await requestJson({ url: `${this.url}${path}` }))
  }

  async fetchBlockHeaderV1beta1(): Promise<{ height: string; chainId: string }> {
    const answer = await this.get('/cosmos/base/tendermint/v1beta1/blocks/latest')
    const { height, chain_id: chainId } = readFields(readFields(answer.block).header)
    if (typeof height !== 'string' || typeof chainId !== 'string') throw refusal(answer)
    return { height, chainId }
  }

  /** Gives the id. */
  async broadcastTransaction({ rawTx }: { rawTx: string }): Promise<string> {
    const url = `${this.url}/cosmos/tx/v1beta1/txs`
    const answer = readFields(
      await postToNode({ url, body: { mode: 'BROADCAST_MODE_SYNC', tx_bytes: rawTx } }),
    )
    const { tx_response: response } = answer
    if (!isPlainObject(response)) throw refusal(answer)
    const { code, raw_log: words, txhash } = response
    // Code 0 or none means accepted. Otherwise the node's own words win; code 19 with an empty
    // raw_log becomes "tx already in mempool", and an unlisted code gets the general text of
    // refusal.
    if (code) throw refusal({ code, message: words || WORDS_BY_CODE[String(code)] })
    return typeof txhash === 'string' ? txhash : ''
  }
}

const refusal = (answer: Record<string, unknown>) =>
  new JsonRPCResponseError(String(answer.message || 'The node gave no readable answer'), answer)
