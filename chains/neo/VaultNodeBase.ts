import { KelvraError, KelvraLocalError } from '@shared/errors'
import { describeSpends } from '../base/payments/describeSpends'
import type {
  CustomRpcEndpoint,
  CustomRpcEndpointStatus,
  KnownPayment,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { ClientNeo } from './client/ClientNeo'
import { ClientCustomRpcNeo } from './client/ClientCustomRpcNeo'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { readEncodedTx } from './transactions/NeoTransaction'

/** What is asked of the network: how far it has come, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  private readonly client = new ClientNeo(this)

  getBlockCount(): Promise<number> {
    return this.client.getBlockCount()
  }

  protected override async sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    if (!rawTx) throw new KelvraLocalError('rawTx is empty')
    return new ClientCustomRpcNeo(rpc).sendRawTransaction(rawTx)
  }

  override async getCustomRpcEndpointStatus({
    rpcUrl,
    validateChainId,
  }: CustomRpcEndpoint): Promise<CustomRpcEndpointStatus> {
    const client = new ClientCustomRpcNeo(rpcUrl)
    if (validateChainId && String(await client.getMagic()) !== (await this.getNetworkChainId())) {
      throw new KelvraError('Invalid chainId')
    }
    const startedAt = performance.now()
    const bestBlockNumber = await client.getBlockCount()
    return { bestBlockNumber, responseTime: Math.floor(performance.now() - startedAt) }
  }

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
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
    return findObstacle({ client: this.client, txid, lastBlock })
  }
}
