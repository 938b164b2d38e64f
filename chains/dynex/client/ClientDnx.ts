/*
 * Sends signed transactions to a node and asks it for its block count. An answer without the
 * expected content becomes an UnreadableAnswerError.
 */
import { UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { postToNode } from '../../base/nodes/postToNode'

/** Speaks with a node of the user's own. */
export class ClientDnx {
  private readonly url: string

  constructor({ url }: { url: string }) {
    // Drops all slashes at the end, as the paths added below begin with one.
    this.url = url.replace(/\/+$/, '')
  }

  async getBlockCount(): Promise<number> {
    const answer = await new JsonRPCRequest(`${this.url}/json_rpc`).call('getblockcount')
    if (isPlainObject(answer) && typeof answer.count === 'number') return answer.count
    throw new UnreadableAnswerError('The node gave no readable answer')
  }

  async broadcastTransaction({ rawTx }: { rawTx: string }): Promise<'OK'> {
    const body = { tx_as_hex: rawTx, do_not_relay: false }
    const answer = await postToNode({ url: `${this.url}/sendrawtransaction`, body })
    // readNodeRefusal matches the text of the error below in lower case, so a new wording needs a
    // new pattern there.
    if (isPlainObject(answer) && answer.status === 'OK') return 'OK'
    throw new UnreadableAnswerError('Failed to send transaction')
  }
}
