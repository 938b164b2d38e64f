/*
 * Connects the vault to Filecoin nodes in two ways. Sending and probing go through a
 * ClientCustomRpcFil made for the given URL, whereas nonces and the fate of payments are asked
 * through one shared ClientFil. The judgement about a payment lies in the functions under
 * payments, which get that client passed in.
 */
import type { KnownPayment, NodeState, SendToNodeParams, TxClaims, TxObstacle } from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { ClientCustomRpcFil } from './client/ClientCustomRpcFil'
import { ClientFil } from './client/ClientFil'
import { checkIsKnown } from './payments/checkIsKnown'
import { describeClaims } from './payments/describeClaims'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'

/** What is asked of the network: what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  private readonly client = new ClientFil(this)

  protected override sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    return new ClientCustomRpcFil(rpc).broadcastTransaction(rawTx)
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const client = new ClientCustomRpcFil(rpcUrl)
    // True when node and network agree: a mainnet node gives true, which differs from an isTestnet
    // of false. The question is put to the node when the caller runs this function, while the
    // block number is fetched straight away.
    const checkIsOfNetwork = async () =>
      (await client.checkIsMainnet()) !== (await this.getNetwork()).isTestnet
    return { bestBlockNumber: await client.getBlockNumber(), checkIsOfNetwork }
  }

  override async fetchWaitingNonce(): Promise<number> {
    return this.client.getWaitingNonce(await this.getAccountAddress())
  }

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    return checkIsKnown({ client: this.client, txid })
  }

  override readonly readRefusal = readNodeRefusal

  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    return describeClaims(decodedTx)
  }

  /**
   * The decoded signer serves as the sender whose nonces are compared.
   */
  override async findObstacle({
    decodedTx: { txid, signer: from, nonce },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    return findObstacle({ client: this.client, txid, from, nonce })
  }
}
