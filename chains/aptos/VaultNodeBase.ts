/*
 * Answers what the wallet asks of an Aptos node: decimals, the node's state, and whether a payment
 * has arrived or can't any more. Questions about the chain go through the shared client, while
 * sending and checking a node use a client made for the given address.
 */
import { writeAmount } from '@shared/numbers/writeAmount'
import type {
  FixedFeeQuery,
  KnownPayment,
  NodeState,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { AptosClient } from './client/AptosClient'
import { ClientCustomRpcAptos } from './client/ClientCustomRpcAptos'
import { describeClaims } from './payments/describeClaims'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { deserializeTransaction } from './transactions/deserializeTransaction'
import { readEncodedTx } from './transactions/encodedTx'
import { readExpiration } from './transactions/renewExpiration'

/** What is asked of the network: what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  /**
   * The client keeps this object and reads networkId and backgroundApi from it at each request,
   * not here.
   */
  readonly client = new AptosClient(this)

  protected override async readTokenDecimals(token: string): Promise<number> {
    return this.client.getDecimals(token)
  }

  /** Objects have addresses, too. */
  override async checkIsContract(address: string): Promise<boolean> {
    return this.client.checkIsObject(address)
  }

  protected override sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    return new ClientCustomRpcAptos(rpc).submitTransaction(rawTx)
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const { chainId, blockHeight: bestBlockNumber } = await new ClientCustomRpcAptos(rpcUrl).getLedgerInfo()
    // A function, so the comparison is made only when somebody asks for it. Both sides are text: 1
    // from the node matches "1".
    const checkIsOfNetwork = async () => String(chainId) === (await this.getNetworkChainId())
    return { bestBlockNumber, checkIsOfNetwork }
  }

  /** What a site has built and knows as it is keeps its fee, too. */
  protected override async findFixedFee({ encodedTx, estimate }: FixedFeeQuery) {
    const { bcsTxn, disableEditTx } = encodedTx == null ? {} : readEncodedTx(encodedTx)
    // Without both of these the fee isn't fixed, and undefined says so.
    if (!bcsTxn || !disableEditTx) return undefined
    const { rawTransaction: raw, feePayerAddress } = deserializeTransaction(bcsTxn)
    // A fee payer comes before the sender. The long form has all 64 digits, as the account's
    // address does.
    const payer = (feePayerAddress ?? raw.sender).toStringLong()
    const isPaidByOthers = payer !== (await this.getAccountAddress())
    const { gasLimit, gasLimitForDisplay = gasLimit } = estimate.gas?.[0] ?? {}
    // The price is zero when another account pays. Otherwise 100 units with 8 decimals become
    // 0.000001. The limit is the one in the transaction, not the estimated one.
    const gas = {
      gasPrice: writeAmount({
        units: isPaidByOthers ? 0n : raw.gas_unit_price,
        decimals: estimate.feeDecimals,
      }),
      gasLimit: raw.max_gas_amount.toString(),
      gasLimitForDisplay,
    }
    return { gas: [gas] }
  }

  /**
   * A node that fails makes this throw, so an error doesn't pass for an unknown payment.
   */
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
