import { readFields } from '@shared/helpers/readFields'
import { askNode } from '../../base/nodes/askNode'
import { askSameNode } from '../../base/nodes/askSameNode'
import { DECIMALS_CALL, readWord } from '../../base/numbers/decimalsCall'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { VaultBackground } from '../../base/types'
import type { CfxEncodedTx } from '../transactions/encodedTx'

const readNumber = (name: string, value: unknown): number => Number(readQuantity({ name, value }))

/** What the wallet asks of the network's node. */
export class ClientCfx {
  private readonly node: { networkId: string; backgroundApi: VaultBackground }

  constructor(node: { networkId: string; backgroundApi: VaultBackground }) {
    this.node = node
  }

  /** Of a token, as its contract tells them. */
  async getDecimals(to: string): Promise<number> {
    return readWord(await this.ask('cfx_call', [{ to, data: DECIMALS_CALL }, 'latest_state']))
  }

  /** Which network the node is of, and how far it has come, as it writes that. */
  async getStatus(): Promise<{ chainId: number; epochNumber: string }> {
    const { chainId, epochNumber } = readFields(await this.ask('cfx_getStatus', []))
    readQuantity({ name: 'epoch', value: epochNumber })
    return { chainId: readNumber('chain id', chainId), epochNumber: String(epochNumber) }
  }

  /** In bytes that the sender puts down a deposit for, as a decimal text. Fails where the call itself does. */
  async estimateCollateral({ from, to, value, data }: CfxEncodedTx): Promise<string> {
    const answer = await this.ask('cfx_estimateGasAndCollateral', [{ from, to, value, data }])
    const { storageCollateralized: value16 } = readFields(answer)
    return readQuantity({ name: 'storage limit', value: value16 }).toString()
  }

  /** Whether the account can pay the fee and the deposit of a call, and whether the deposit is its own to pay. */
  async checkPayer({
    from,
    to,
    ...limits
  }: CfxEncodedTx): Promise<{ canPay: boolean; paysDeposit: boolean }> {
    const { gas = '0x0', gasLimit = gas, gasPrice = '0x0', storageLimit } = limits
    const numbers = [gasLimit, gasPrice, storageLimit].map(
      (value) => `0x${readQuantity({ name: 'limit', value }).toString(16)}`,
    )
    const answer = readFields(await this.ask('cfx_checkBalanceAgainstTransaction', [from, to, ...numbers]))
    return { canPay: answer.isBalanceEnough !== false, paysDeposit: answer.willPayCollateral !== false }
  }

  /** The first number that neither blocks nor waiting transactions have used. */
  async getWaitingNonce(address: string): Promise<number> {
    return readNumber('nonce', await this.ask('txpool_nextNonce', [address]))
  }

  async checkIsKnown(txid: string): Promise<boolean> {
    return (await this.ask('cfx_getTransactionByHash', [txid])) !== null
  }

  /** How far the account and the network have come, by one node. */
  async getProgress(address: string): Promise<{ nonce: number; epoch: number }> {
    const [nonce, epoch] = await askSameNode({
      ...this.node,
      calls: [['cfx_getNextNonce', [address]], ['cfx_epochNumber']],
    })
    return { nonce: readNumber('nonce', nonce), epoch: readNumber('epoch', epoch) }
  }

  private ask(method: string, params: unknown[]): Promise<unknown> {
    return askNode({ ...this.node, method, params })
  }
}
