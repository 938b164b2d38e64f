import { KelvraInternalError, UnreadableAnswerError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'

/** It is in the open ledger, waits for one, or has been there before. "tec" costs the fee, whatever else it does. */
const takenResults = /^(tes|tec|terQUEUED$|tefALREADY$)/

/** A node of the user's own: how far it has come, and the way to send through it. */
export class ClientRipple extends JsonRPCRequest {
  async getBlockHeight(): Promise<{ blockHeight: number }> {
    const answer = await this.call('ledger_current')
    const blockHeight = isPlainObject(answer) ? answer.ledger_current_index : undefined
    if (typeof blockHeight !== 'number') throw new UnreadableAnswerError('The node gave no readable answer')
    return { blockHeight }
  }

  /** 0 is the main network. Not every node tells. */
  async getNetworkNumber(): Promise<unknown> {
    const { info } = readFields(await this.call('server_info'))
    return readFields(info).network_id
  }

  /** Gives the transaction's id. The node tells one also of what it refuses. */
  async broadcastTransaction(txBlob: string): Promise<string> {
    const answer = await this.call('submit', [{ tx_blob: txBlob }])
    const { engine_result, engine_result_message, tx_json, error, error_message, error_exception } =
      readFields(answer)
    const txid = isPlainObject(tx_json) ? tx_json.hash : undefined
    if (typeof engine_result === 'string' && takenResults.test(engine_result) && typeof txid === 'string') {
      return txid
    }
    const words = [engine_result ?? error, engine_result_message ?? error_exception ?? error_message]
    const message = words.filter((word) => typeof word === 'string').join(' ')
    if (!message) throw new UnreadableAnswerError('The node gave no readable answer')
    throw quoting(new KelvraInternalError(message))
  }
}
