import { base64 } from '@scure/base'
import { UnreadableAnswerError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { readBagOfCellsText } from '../cells/bagOfCells'
import { CellReader } from '../cells/CellReader'

/** Where the number stands in the network's settings. */
const NETWORK_NUMBER_PARAM = 19

/** A node of the user's own: how far it has come, and the way to send through it. */
export class ClientCustomRpcTon extends JsonRPCRequest {
  async getMasterChainInfo(): Promise<{ blockHeight: number }> {
    const answer = await this.call('getMasterchainInfo', [])
    const last = isPlainObject(answer) ? answer.last : undefined
    const blockHeight = isPlainObject(last) ? last.seqno : undefined
    if (typeof blockHeight !== 'number') throw new UnreadableAnswerError('Invalid masterchain response')
    return { blockHeight }
  }

  /** Each network has a number of its own. Nothing from a node that doesn't tell it. */
  async findNetworkNumber(): Promise<number | undefined> {
    const answer = await this.call('getConfigParam', { config_id: NETWORK_NUMBER_PARAM }).catch(
      () => undefined,
    )
    const cell = isPlainObject(answer) && isPlainObject(answer.config) ? answer.config.bytes : undefined
    if (typeof cell !== 'string') return undefined
    return Number(BigInt.asIntN(32, new CellReader(readBagOfCellsText(cell)).readUint(32)))
  }

  /** Gives the transaction's id. */
  async sendBocReturnHash(boc: string): Promise<string> {
    const answer = await this.call('sendBocReturnHash', { boc })
    const hash = isPlainObject(answer) ? answer.hash : undefined
    if (typeof hash !== 'string' || !hash) throw new UnreadableAnswerError('Invalid hash')
    return bytesHelpers.bytesToHex(base64.decode(hash))
  }
}
