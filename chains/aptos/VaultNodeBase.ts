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
import { AptosClient } from './client/AptosClient'
import { AptosRpcClient } from './client/AptosRpcClient'
import { describeClaims } from './payments/describeClaims'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { readEncodedTx } from './transactions/EncodedTxAptos'
import { readExpiration } from './transactions/renewExpiration'

/** What is asked of the network: what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  readonly client = new AptosClient(this)

  override async broadcastTransactionFromCustomRpc({
    customRpcInfo: { rpc },
    signedTx,
  }: BroadcastTransactionParams & { customRpcInfo: { rpc?: string } }): Promise<SignedTx> {
    if (!rpc) throw new KelvraInternalError('Invalid rpc url')
    return { ...signedTx, txid: await new AptosRpcClient(rpc).submitTransaction(signedTx.rawTx) }
  }

  override async getCustomRpcEndpointStatus({
    rpcUrl,
    validateChainId,
  }: {
    rpcUrl: string
    validateChainId?: boolean
  }): Promise<CustomRpcEndpointStatus> {
    const startedAt = performance.now()
    const { chainId, blockHeight: bestBlockNumber } = await new AptosRpcClient(rpcUrl).getLedgerInfo()
    const responseTime = Math.floor(performance.now() - startedAt)
    if (validateChainId && String(chainId) !== (await this.getNetworkChainId())) {
      throw new KelvraError('Invalid chainId')
    }
    return { responseTime, bestBlockNumber }
  }

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    return (await this.client.getTransactionByHash(txid)) !== undefined
  }

  override readRefusal(error: unknown): TxRefusal | undefined {
    return readNodeRefusal(error)
  }

  override async describeClaims({ decodedTx }: { decodedTx: DecodedTx }): Promise<TxClaims> {
    return describeClaims(decodedTx)
  }

  override async findObstacle({
    decodedTx: { txid, signer: from, nonce, encodedTx },
  }: {
    decodedTx: DecodedTx
  }): Promise<TxObstacle | undefined> {
    const expiration = readExpiration(readEncodedTx(encodedTx))
    return findObstacle({ client: this.client, txid, from, nonce, expiration })
  }
}
