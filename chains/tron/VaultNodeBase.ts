/*
 * Answers the vault's questions about accounts and payments, mostly by passing them to one
 * ClientTron that is shared by the methods here. Reading a node's state and broadcasting go
 * straight to a given node URL instead, each through its own URL form. What concerns a payment's
 * end starts from the expiration kept in the decoded transaction's `extraInfo`; without one, there
 * is no obstacle and no last chance to tell. A broadcast ends in the transaction's id or in a
 * thrown error, which separates a refusal by the node from an answer that can't be read.
 */
import { KelvraInternalError, UnreadableAnswerError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AccountResource } from '@shared/types/accountResource'
import type { DecodedTx } from '@shared/types/decodedTx'
import { JsonRPCRequest } from '../base/nodes/JsonRPCRequest'
import { postToNode } from '../base/nodes/postToNode'
import type { KnownPayment, NodeState, SendToNodeParams, TxClaims, TxObstacle } from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { ClientTron } from './client/ClientTron'
import { toBroadcastUrl, toJsonRpcUrl } from './client/nodeUrls'
import { describeClaims } from './payments/describeClaims'
import { findObstacle, getLastChanceMs } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'

/** What is asked of the network: what accounts have, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  /**
   * The client keeps this vault as its `node` and takes the network id and the background API from
   * there when it sends a request.
   */
  protected readonly client = new ClientTron(this)

  protected override async readTokenDecimals(token: string): Promise<number> {
    return this.client.getDecimals(token)
  }

  override async fetchAccountResources(): Promise<AccountResource[]> {
    return this.client.getResources({ address: await this.getAccountAddress() })
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const node = new JsonRPCRequest(toJsonRpcUrl(rpcUrl))
    const block = await node.call('eth_getBlockByNumber', ['latest', false])
    const chainId = Number(networkHelpers.getNetworkChainId({ networkId: this.networkId }))
    // A function rather than a value, so that the second request is made only if the caller wants
    // the check. `Number` reads hex with "0x" too: "0x10" equals 16.
    const checkIsOfNetwork = async () => Number(await node.call('eth_chainId')) === chainId
    // An answer that is no object gives NaN as the block number, not an error, so callers have to
    // expect NaN here.
    return { bestBlockNumber: Number(isPlainObject(block) ? block.number : undefined), checkIsOfNetwork }
  }

  protected override async sendToNode({ rpc, signedTx: { rawTx, txid } }: SendToNodeParams): Promise<string> {
    const answer = await postToNode({ url: toBroadcastUrl(rpc), body: JSON.parse(rawTx) })
    // The id comes from the signed transaction, not from the node's answer.
    if (isPlainObject(answer) && answer.result === true) return txid
    // Success has been handled above, so an answer without a code is neither a yes nor a refusal.
    // It gets an error type of its own, because the payment's fate isn't known from it.
    if (!isPlainObject(answer) || !answer.code)
      throw new UnreadableAnswerError('The node gave no readable answer')
    // The code stays in front of the decoded message: code "X" with message "6f6c64" becomes "X
    // old". A message that isn't made of whole hex bytes is kept as it is.
    const words = `${String(answer.code)} ${readWords(String(answer.message ?? ''))}`
    throw quoting(new KelvraInternalError(words))
  }

  /** One that still waits for its block counts as unknown: nodes tell only of blocks. */
  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    return (await this.client.findTransaction({ txid })).isKnown
  }

  override checkHasFailed({ txid }: { txid: string }): Promise<boolean | undefined> {
    // Three outcomes: true for a failed payment, false for one that went through, and undefined
    // while there is no receipt. Don't treat undefined as false.
    return this.client.checkHasFailed({ txid })
  }

  override readonly readRefusal = readNodeRefusal

  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    // The bare name means the imported function, not this method, so there is no recursion.
    return describeClaims(decodedTx)
  }

  override async findObstacle({ decodedTx }: KnownPayment): Promise<TxObstacle | undefined> {
    const payment = this.readEnd(decodedTx)
    return payment && findObstacle(payment)
  }

  override async fetchLastChanceMs({ decodedTx }: KnownPayment): Promise<number | undefined> {
    const payment = this.readEnd(decodedTx)
    return payment && getLastChanceMs(payment)
  }

  /** Nothing for a payment without an end, which may still get in. */
  private readEnd({ txid, extraInfo }: DecodedTx): Parameters<typeof findObstacle>[0] | undefined {
    // `extraInfo` has no fixed shape, so both the object and the number are checked. An expiration
    // written as a string counts as no end.
    const expiration = isPlainObject(extraInfo) ? extraInfo.expiration : undefined
    return typeof expiration === 'number' ? { client: this.client, txid, expiration } : undefined
  }
}

/** Nodes write their words as hex. */
const readWords = (text: string): string =>
  /^([0-9a-f]{2})+$/i.test(text) ? new TextDecoder().decode(bytesHelpers.hexToBytes(text)) : text
