import type { KnownPayment, NodeState, SendToNodeParams, TxClaims, TxObstacle } from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { AptosClient } from './client/AptosClient'
import { ClientCustomRpcAptos } from './client/ClientCustomRpcAptos'
import { describeClaims } from './payments/describeClaims'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { readEncodedTx } from './transactions/encodedTx'
import { readExpiration } from './transactions/renewExpiration'

/** What is asked of the network: what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  readonly client = new AptosClient(this)

  protected override sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    return new ClientCustomRpcAptos(rpc).submitTransaction(rawTx)
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const { chainId, blockHeight: bestBlockNumber } = await new ClientCustomRpcAptos(rpcUrl).getLedgerInfo()
    const checkIsOfNetwork = async () => String(chainId) === (await this.getNetworkChainId())
    return { bestBlockNumber, checkIsOfNetwork }
  }

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    return (await this.client.getTransactionByHash(txid)) !== undefined
  }

  override readonly readRefusal = readNodeRefusal

  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    return describeClaims(decodedTx)
  }

  override async findObstacle({
    decodedTx: { txid, signer: from, nonce, encodedTx },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    const expiration = readExpiration(readEncodedTx(encodedTx))
    return findObstacle({ client: this.client, txid, from, nonce, expiration })
  }
}
