import { KelvraInternalError, KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { askSameNode } from '../../base/nodes/askSameNode'
import type { VaultBackground } from '../../base/types'
import type { TronEncodedTx } from '../core/encodedTx'
import { readBuiltTx } from '../core/readBuiltTx'
import { signatureOf, writeStep } from '../transactions/steps'
import type { TronStep } from '../transactions/steps'
import { toJsonRpcUrl } from './nodeUrls'

/** In sun: 150 TRX, which the builder sets by itself. No payment of a token comes near it. */
const MAX_FEE_LIMIT = 150_000_000

const describeBuild = ({ from, step }: { from: string; step: TronStep }) => {
  if (step.kind === 'pay') {
    return { method: 'transactionBuilder.sendTrx', params: [step.to, Number(step.units), from] }
  }
  const { kind, token, to, units } = step
  const value = kind === 'approve' ? `0x${units.toString(16)}` : units.toString()
  const args = [
    { type: 'address', value: to },
    { type: 'uint256', value },
  ]
  const params = [token, signatureOf(kind), {}, args, from]
  return { method: 'transactionBuilder.triggerSmartContract', params }
}

/** What the wallet asks of the network: the server builds transactions, and nodes tell what became of them. */
export class ClientTron {
  private readonly node: { networkId: string; backgroundApi: VaultBackground }

  constructor(node: { networkId: string; backgroundApi: VaultBackground }) {
    this.node = node
  }

  async buildTx({ from, step }: { from: string; step: TronStep }): Promise<TronEncodedTx> {
    const { networkId, backgroundApi } = this.node
    const contract = writeStep({ from, step })
    const [answer] = await backgroundApi.serviceAccountProfile.sendProxyRequest({
      networkId,
      body: [{ route: 'tronweb', params: describeBuild({ from, step }) }],
    })
    const builtTx = step.kind === 'pay' ? answer : readCallAnswer(answer)
    if (!builtTx) {
      const kind = step.kind === 'approve' ? 'approve' : 'transfer'
      throw new KelvraInternalError(`Unable to build token ${kind} transaction`)
    }
    return readBuiltTx({ builtTx, contract, maxFeeLimit: MAX_FEE_LIMIT })
  }

  /** Whether a node has a transaction in a block, and how far that very node has come, in milliseconds. */
  async findTransaction({ txid }: { txid: string }): Promise<{ isKnown: boolean; time: number }> {
    const [transaction, block] = await askSameNode({
      ...this.node,
      toUrl: toJsonRpcUrl,
      calls: [
        ['eth_getTransactionByHash', [`0x${txid}`]],
        ['eth_getBlockByNumber', ['latest', false]],
      ],
    })
    const time = isPlainObject(block) ? Number(block.timestamp) * 1000 : NaN
    if (!(time > 0) || !(transaction === null || isPlainObject(transaction))) {
      throw new KelvraLocalError('The node gave no readable answer about a transaction')
    }
    return { isKnown: transaction !== null, time }
  }
}

const readCallAnswer = (answer: unknown): unknown =>
  isPlainObject(answer) && isPlainObject(answer.result) && answer.result.result === true
    ? answer.transaction
    : undefined
