/*
 * Asks Sui's nodes for what a vault needs, sends signed transactions to them, and finds out what
 * became of payments. Reading goes through one client, made on first use and kept, whose questions
 * pass through askNode. Sending and checking a node instead go straight to the address they are
 * given. The dialect supplies the method prefix, the form of addresses and the network's id for
 * both ways.
 */
import type {
  SuiJsonRpcClient,
  SuiTransactionBlockResponse,
  SuiTransactionBlockResponseOptions,
} from '@mysten/sui/jsonRpc'
import { KelvraInternalError, UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { SignedTx } from '@shared/types/signedTx'
import { askNode } from '../base/nodes/askNode'
import { JsonRPCRequest } from '../base/nodes/JsonRPCRequest'
import { describeSpends } from '../base/payments/describeSpends'
import type {
  BroadcastTransactionParams,
  FixedFeeQuery,
  KnownPayment,
  NodeState,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { checkIsKnown } from './client/checkIsKnown'
import { createSuiClient } from './client/createSuiClient'
import { fetchEpoch } from './client/fetchEpoch'
import { fetchVersions } from './client/fetchVersions'
import { waitPendingTransaction } from './client/waitPendingTransaction'
import { readEncodedTx, readTransaction } from './transactions/encodedTx'
import { findObstacle } from './payments/findObstacle'
import { describeRef, listUsedRefs } from './payments/listUsedRefs'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { suiDialect } from './SuiDialect'
import type { SuiDialect } from './SuiDialect'

/** What is asked of the network: what its coins are, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  readonly dialect: SuiDialect = suiDialect
  private ownClient: SuiJsonRpcClient | undefined

  /**
   * Made at the first call and not in the constructor, so that a dialect set by a subclass's field
   * is in place. The client keeps the backgroundApi and networkId of that first call.
   */
  getClient(): SuiJsonRpcClient {
    const { backgroundApi, networkId, dialect } = this
    this.ownClient ??= createSuiClient({
      dialect,
      ask: (method, params) => askNode({ backgroundApi, networkId, method, params }),
    })
    return this.ownClient
  }

  /**
   * A coin without metadata gives undefined, while a failed question is passed on as an error.
   */
  protected override async readTokenDecimals(coinType: string): Promise<number | undefined> {
    return (await this.getClient().getCoinMetadata({ coinType }))?.decimals
  }

  /** The network takes the signature beside the bytes. */
  override broadcastTransaction(params: BroadcastTransactionParams): Promise<SignedTx> {
    // The signature is read before the base class is called, so nothing goes out where it or the
    // public key is missing.
    return super.broadcastTransaction({ ...params, signature: readSignature(params.signedTx) })
  }

  protected override async sendToNode({ rpc, signedTx }: SendToNodeParams): Promise<string> {
    const { requestType } = readEncodedTx(signedTx.encodedTx)
    // The parameters go by position: bytes, list of signatures, options, and the request type if
    // there is one. Without it the list has three entries rather than an empty fourth.
    const params = [signedTx.rawTx, [readSignature(signedTx)], {}, ...(requestType ? [requestType] : [])]
    const method = `${this.dialect.methodPrefix}_executeTransactionBlock`
    const answer = await new JsonRPCRequest(rpc).call(method, params)
    // The answer can be anything, so its shape is checked before the digest is taken from it.
    const txid = isPlainObject(answer) ? answer.digest : undefined
    if (typeof txid !== 'string') throw new UnreadableAnswerError('The node gave no transaction id')
    return txid
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const node = new JsonRPCRequest(rpcUrl)
    const { methodPrefix, mainnetId } = this.dialect
    // Blocks have no height here.
    const bestBlockNumber = Number(await node.call(`${methodPrefix}_getTotalTransactionBlocks`))
    // Handed back as a function, so the second question is put to the node when the caller wants
    // it. Without a known mainnetId it is true without asking.
    const checkIsOfNetwork = async () =>
      !mainnetId || (await node.call(`${methodPrefix}_getChainIdentifier`)) === mainnetId
    return { bestBlockNumber, checkIsOfNetwork }
  }

  /** Things have addresses, too. Few of them can give back what they are sent. */
  override async checkIsContract(address: string): Promise<boolean> {
    // Text that is no address gives false without a question to the node.
    const id = this.dialect.readAddress(address)
    return id !== undefined && Boolean((await this.getClient().getObject({ id })).data)
  }

  /** For sites, which get the transaction as the node tells it. */
  waitPendingTransaction(
    digest: string,
    options?: SuiTransactionBlockResponseOptions,
  ): Promise<SuiTransactionBlockResponse> {
    // showEffects stands last so that the caller's options can't turn it off.
    const question = { digest, options: { ...options, showEffects: true } }
    return waitPendingTransaction(() => this.getClient().getTransactionBlock(question))
  }

  /** The account pays nothing where somebody else does. */
  protected override async findFixedFee({ encodedTx }: FixedFeeQuery) {
    // Applies to transactions that are marked as not editable; for others, undefined leaves the
    // fee open. A price of 0 times a limit of 0 makes a fee of 0.
    if (encodedTx == null || !readEncodedTx(encodedTx).disableEditTx) return undefined
    return { gas: [{ gasPrice: '0', gasLimit: '0' }] }
  }

  override isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    return checkIsKnown({ client: this.getClient(), txid })
  }

  override readonly readRefusal = readNodeRefusal

  /** What a server told doesn't name the coins. */
  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    // Without the transaction there is nothing to read its objects from, so it claims none and
    // isLocking stays unset.
    if (decodedTx.encodedTx === undefined) return { exclusive: [], spends: {} }
    const data = readTransaction(decodedTx.encodedTx, this.dialect).getData()
    const exclusive = listUsedRefs(data).map(describeRef)
    return { exclusive, isLocking: true, spends: describeSpends(decodedTx) }
  }

  override async findObstacle({
    decodedTx: { txid, encodedTx },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    const data = readTransaction(encodedTx, this.dialect).getData()
    const client = this.getClient()
    // The questions are passed as functions, so the node is asked just for what the search for an
    // obstacle turns out to need.
    return findObstacle({
      txid,
      data,
      getEpoch: () => fetchEpoch(client),
      getVersions: (ids) => fetchVersions({ client, ids }),
      isKnown: () => checkIsKnown({ client, txid }),
    })
  }
}

/**
 * Both parts have to be there, although the signature alone is returned. Both ways of sending rely
 * on this check.
 */
function readSignature({ signature, publicKey }: SignedTx): string {
  if (!signature) throw new KelvraInternalError('signature is empty')
  if (!publicKey) throw new KelvraInternalError('publicKey is empty')
  return signature
}
