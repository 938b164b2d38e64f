/*
 * Puts the vault's questions to NEAR nodes: storage places and decimals of tokens, the state of a
 * node, and whether payments have arrived. Reads go through the shared client, while sending and
 * checking one particular node use a NearRpcClient made for the given address. Before a payment is
 * sent it is compared with the account's local history.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import type {
  BroadcastTransactionParams,
  KnownPayment,
  NodeState,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { ClientNear } from './client/ClientNear'
import { NearRpcClient } from './client/NearRpcClient'
import { checkIsNext } from './payments/checkIsNext'
import { describeClaims } from './payments/describeClaims'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'

/** What is asked of the network: what accounts and tokens know, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  /**
   * The vault hands itself over, as the client needs its networkId and backgroundApi.
   */
  protected readonly client = new ClientNear(this)

  /** Whether a token's contract can credit the address. */
  protected readonly isStorageBalanceAvailable = memoize(
    async ({ address, tokenAddress }: { address: string; tokenAddress: string }): Promise<boolean> => {
      const args = { account_id: address }
      const balance = await this.client.callView({
        contract: tokenAddress,
        method: 'storage_balance_of',
        args,
      })
      // By the storage standard a contract answers null for an account without a place, which
      // counts as false here.
      return isPlainObject(balance) && Boolean(balance.total)
    },
    { max: 1, maxAge: getTimeDurationMs({ seconds: 30 }) },
  )

  protected override async readTokenDecimals(contract: string): Promise<number | undefined> {
    const answer = await this.client.callView({ contract, method: 'ft_metadata', args: {} })
    // Without a numeric answer the decimals stay unknown; no default is made up, since it would
    // shift amounts.
    return isPlainObject(answer) && typeof answer.decimals === 'number' ? answer.decimals : undefined
  }

  override async broadcastTransaction(params: BroadcastTransactionParams): Promise<SignedTx> {
    const { networkId, accountAddress, signedTx } = params
    const { pendingTxs, payments } = await this.backgroundApi.simpleDb.localHistory.getAccount({
      networkId,
      accountAddress,
    })
    const isKnown = (txid: string) => this.isTransactionKnown({ txid })
    // Has to finish before anything is sent: if it throws, the payment doesn't go out.
    await checkIsNext({ txid: signedTx.txid, pendingTxs, payments, isKnown })
    return super.broadcastTransaction(params)
  }

  protected override sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    return new NearRpcClient(rpc).broadcastTransaction(rawTx)
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const { blockNumber: bestBlockNumber, chainId } = await new NearRpcClient(rpcUrl).getBestBlock()
    // Any chain other than "mainnet" counts as a testnet. "mainnet" fits a network with isTestnet
    // false (true !== false) and fails one with isTestnet true.
    const checkIsOfNetwork = async () => (chainId === 'mainnet') !== (await this.getNetwork()).isTestnet
    return { bestBlockNumber, checkIsOfNetwork }
  }

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    // Nodes look a transaction up by its sender as well as its hash, so this works for payments of
    // this vault's own account. It throws when the node can't tell.
    return this.client.findTransaction({ txid, address: await this.getAccountAddress() })
  }

  /** What contracts take for the account's place in them. */
  override readonly mostTip = 10n ** 23n

  override readonly readRefusal = readNodeRefusal

  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    // Calls the imported function of the same name, not itself.
    return describeClaims(decodedTx)
  }

  override async findObstacle({
    decodedTx: { txid, encodedTx, extraInfo },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    // Written by buildDecodedTx when it saves to the local history.
    const lastBlock = isPlainObject(extraInfo) ? extraInfo.lastBlock : undefined
    // Without an end it may still get in.
    if (typeof lastBlock !== 'number') return undefined
    return findObstacle({ client: this.client, txid, encodedTx, lastBlock })
  }
}
