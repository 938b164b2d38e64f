/*
 * Holds the part of the Conflux vault that talks to nodes: token decimals, storage deposits,
 * sending, nonces and the state of payments. Most questions go through one shared client, while
 * readNode and sendToNode address the very node whose URL they are given. The deposit is derived
 * from the transaction's storage limit, so both checks of it need a transaction that already has
 * one.
 */
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { toDecimal } from '@shared/numbers/toDecimal'
import { JsonRPCRequest } from '../base/nodes/JsonRPCRequest'
import { readQuantity } from '../base/numbers/readQuantity'
import type {
  KnownPayment,
  NodeState,
  PrecheckUnsignedTxParams,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { ClientCfx } from './client/ClientCfx'
import { readEncodedTx } from './transactions/encodedTx'
import type { CfxEncodedTx } from './transactions/encodedTx'
import { createDepositError } from './payments/createDepositError'
import { describeClaims } from './payments/describeClaims'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'

/** A coin is the deposit for so many. */
const BYTES_PER_COIN = 1024
/**
 * A limit of 64 bytes makes 64 / 1024 = 0.0625 coins. A missing limit gives '0', which the callers
 * take as no deposit.
 */
const readDeposit = ({ storageLimit = '0' }: CfxEncodedTx): string =>
  toDecimal(storageLimit).div(BYTES_PER_COIN).toFixed()

/** What is asked of the network: what its contracts say, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  protected readonly client = new ClientCfx(this)

  async getClient(): Promise<ClientCfx> {
    return this.client
  }

  protected override async readTokenDecimals(token: string): Promise<number> {
    return this.client.getDecimals(token)
  }

  /** A call that can't pay for its storage fails in its block, and costs the fee. */
  override async precheckUnsignedTx({ unsignedTx, precheckTiming }: PrecheckUnsignedTxParams): Promise<void> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const amount = readDeposit(encodedTx)
    // Asked only at the moment of confirming, and not at all if nothing is to be stored, which
    // saves a request.
    if (precheckTiming !== ESendPreCheckTimingEnum.Confirm || amount === '0') return
    // Without an answer, the network is left to say so itself.
    const { canPay } = await this.client.checkPayer(encodedTx).catch(() => ({ canPay: true }))
    if (canPay) return
    const { symbol: unit } = await this.getNetwork()
    throw createDepositError({ amount, unit })
  }

  /** What the account puts down for storage. Nothing where a contract has a sponsor, who does. */
  protected async findStorageDeposit(
    encodedTx: CfxEncodedTx,
  ): Promise<{ amount: string; symbol: string } | undefined> {
    const amount = readDeposit(encodedTx)
    if (amount === '0') return undefined
    // If the node doesn't answer, the account is taken to pay: better to show a deposit that a
    // sponsor covers than to hide one.
    const { paysDeposit } = await this.client.checkPayer(encodedTx).catch(() => ({ paysDeposit: true }))
    return paysDeposit ? { amount, symbol: (await this.getNetwork()).symbol } : undefined
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const node = new JsonRPCRequest(rpcUrl)
    // Epochs stand in for block numbers here, as the measure of how far a node has come.
    const epoch = readQuantity({ name: 'epoch', value: await node.call('cfx_epochNumber', []) })
    // Handed on as a function, so the second request is made only if somebody wants to know.
    const checkIsOfNetwork = async () => (await readChainId(node)) === Number(await this.getNetworkChainId())
    return { bestBlockNumber: Number(epoch), checkIsOfNetwork }
  }

  /**
   * The raw transaction goes to the given node, and its answer is returned as text.
   */
  protected override async sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    return String(await new JsonRPCRequest(rpc).call('cfx_sendRawTransaction', [rawTx]))
  }

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    return this.client.checkIsKnown(txid)
  }

  override async fetchWaitingNonce(): Promise<number> {
    return this.client.getWaitingNonce(await this.getAccountAddress())
  }

  override readonly readRefusal = readNodeRefusal

  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    return describeClaims(decodedTx)
  }

  /**
   * Nonce and epoch height come from the payment itself, the address from the account. The height
   * matters because a transaction left waiting too long falls out of the range of epochs that the
   * network takes.
   */
  override async findObstacle({
    decodedTx: { nonce, encodedTx },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    const address = await this.getAccountAddress()
    const epochHeight = Number(readEncodedTx(encodedTx).epochHeight)
    return findObstacle({ client: this.client, address, nonce, epochHeight })
  }
}

async function readChainId(node: JsonRPCRequest): Promise<number> {
  const status = await node.call('cfx_getStatus', [])
  // Object() turns an answer of null into an empty object. The id is then NaN, which equals no
  // number, so such a node counts as one of another network instead of causing an error.
  return Number(Object(status).chainId)
}
