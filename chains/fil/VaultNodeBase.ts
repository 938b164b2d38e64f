import { KelvraError, KelvraInternalError } from '@shared/errors'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import type {
  BroadcastTransactionParams,
  CustomRpcEndpointStatus,
  TxClaims,
  TxObstacle,
  TxRefusal,
} from '../base/types'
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

  override async broadcastTransactionFromCustomRpc({
    customRpcInfo: { rpc },
    signedTx,
  }: BroadcastTransactionParams & { customRpcInfo: { rpc?: string } }): Promise<SignedTx> {
    if (!rpc) throw new KelvraInternalError('Invalid rpc url')
    return { ...signedTx, txid: await new ClientCustomRpcFil(rpc).broadcastTransaction(signedTx.rawTx) }
  }

  override async getCustomRpcEndpointStatus({
    rpcUrl,
    validateChainId,
  }: {
    rpcUrl: string
    validateChainId?: boolean
  }): Promise<CustomRpcEndpointStatus> {
    const client = new ClientCustomRpcFil(rpcUrl)
    const { isTestnet } = await this.getNetwork()
    if (validateChainId && (await client.checkIsMainnet()) === isTestnet) {
      throw new KelvraError('Invalid chainId')
    }
    const startedAt = performance.now()
    const bestBlockNumber = await client.getBlockNumber()
    return { bestBlockNumber, responseTime: Math.floor(performance.now() - startedAt) }
  }

  override async fetchWaitingNonce(): Promise<number> {
    return this.client.getWaitingNonce(await this.getAccountAddress())
  }

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    return checkIsKnown({ client: this.client, txid })
  }

  override readRefusal(error: unknown): TxRefusal | undefined {
    return readNodeRefusal(error)
  }

  override async describeClaims({ decodedTx }: { decodedTx: DecodedTx }): Promise<TxClaims> {
    return describeClaims(decodedTx)
  }

  override async findObstacle({
    decodedTx: { txid, signer: from, nonce },
  }: {
    decodedTx: DecodedTx
  }): Promise<TxObstacle | undefined> {
    return findObstacle({ client: this.client, txid, from, nonce })
  }
}
