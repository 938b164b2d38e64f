import { KelvraError, KelvraInternalError, KelvraLocalError } from '@shared/errors'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import { describeSpends } from '../base/payments/describeSpends'
import type {
  BroadcastTransactionParams,
  CustomRpcEndpointStatus,
  TxClaims,
  TxObstacle,
  TxRefusal,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { ClientNeo } from './client/ClientNeo'
import { NeoRpcClient } from './client/NeoRpcClient'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { readEncodedTx } from './transactions/NeoTransaction'

/** What is asked of the network: how far it has come, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  private readonly client = new ClientNeo(this)

  getBlockCount(): Promise<number> {
    return this.client.getBlockCount()
  }

  override async broadcastTransactionFromCustomRpc({
    customRpcInfo: { rpc },
    signedTx,
  }: BroadcastTransactionParams & { customRpcInfo: { rpc?: string } }): Promise<SignedTx> {
    if (!rpc) throw new KelvraInternalError('Invalid rpc url')
    if (!signedTx.rawTx) throw new KelvraLocalError('rawTx is empty')
    return { ...signedTx, txid: await new NeoRpcClient(rpc).sendRawTransaction(signedTx.rawTx) }
  }

  override async getCustomRpcEndpointStatus({
    rpcUrl,
    validateChainId,
  }: {
    rpcUrl: string
    validateChainId?: boolean
  }): Promise<CustomRpcEndpointStatus> {
    const client = new NeoRpcClient(rpcUrl)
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

  override readRefusal(error: unknown): TxRefusal | undefined {
    return readNodeRefusal(error)
  }

  /** Any number of payments can get into blocks side by side: they only share the balance. */
  override async describeClaims({ decodedTx }: { decodedTx: DecodedTx }): Promise<TxClaims> {
    return { exclusive: [], spends: describeSpends(decodedTx) }
  }

  override async findObstacle({
    decodedTx: { txid, encodedTx },
  }: {
    decodedTx: DecodedTx
  }): Promise<TxObstacle | undefined> {
    const { validuntilblock: lastBlock } = readEncodedTx(encodedTx)
    return findObstacle({ client: this.client, txid, lastBlock })
  }
}
