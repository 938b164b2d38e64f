/*
 * Connects the vault to nodes in two ways. Questions about the wallet's own network go through one
 * lasting client, while sending and the check of a user's node make a client for the given URL.
 * Both kinds read the block count by the same rules.
 */
import { KelvraLocalError } from '@shared/errors'
import { describeSpends } from '../base/payments/describeSpends'
import type { KnownPayment, NodeState, SendToNodeParams, TxClaims, TxObstacle } from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { ClientNeo } from './client/ClientNeo'
import { ClientCustomRpcNeo } from './client/ClientCustomRpcNeo'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { readEncodedTx } from './transactions/NeoTransaction'

/** What is asked of the network: how far it has come, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  /**
   * The client keeps this vault and spreads it at each question, so networkId and backgroundApi
   * have to be its own fields: a getter on the prototype would not be copied.
   */
  private readonly client = new ClientNeo(this)

  protected override readTokenDecimals(token: string): Promise<number | undefined> {
    return this.client.getDecimals(token)
  }

  getBlockCount(): Promise<number> {
    return this.client.getBlockCount()
  }

  protected override async sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    if (!rawTx) throw new KelvraLocalError('rawTx is empty')
    return new ClientCustomRpcNeo(rpc).sendRawTransaction(rawTx)
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const client = new ClientCustomRpcNeo(rpcUrl)
    // The node gives a number and the wallet holds text, hence the conversion before comparing.
    // The node is asked for it only when the check is run.
    const checkIsOfNetwork = async () => String(await client.getMagic()) === (await this.getNetworkChainId())
    return { bestBlockNumber: await client.getBlockCount(), checkIsOfNetwork }
  }

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    // False only if the node answers null or says that the transaction is unknown. Other errors
    // are passed on, so that a failing node is not taken for a missing payment.
    return this.client.checkIsKnown(txid)
  }

  override readonly readRefusal = readNodeRefusal

  /** Any number of payments can get into blocks side by side: they only share the balance. */
  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    return { exclusive: [], spends: describeSpends(decodedTx) }
  }

  override async findObstacle({
    decodedTx: { txid, encodedTx },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    const { validuntilblock: lastBlock } = readEncodedTx(encodedTx)
    // This calls the imported function, not the method itself. With a last block of 1000 and its
    // margin of 10, a payment counts as run out from a block count of 1011 on, and only if the
    // node doesn't know it.
    return findObstacle({ client: this.client, txid, lastBlock })
  }
}
