import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { toDecimal } from '@shared/numbers/toDecimal'
import type {
  FetchAccountHistoryDetailParams,
  FetchFeeEstimateParams,
  KnownPayment,
  NodeState,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { ClientCustomRpcTon } from './client/ClientCustomRpcTon'
import { ClientTon } from './client/ClientTon'
import type { WalletPayment } from './client/readWalletPayment'
import { describeClaims } from './payments/describeClaims'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'

/** Test networks have the same addresses. */
const MAINNET_NUMBER = -239

/** In coins. What a wallet owes for its storage grows until its payment is in a block. */
const storageReserve = '0.0005'

type FeeEstimateAnswer = Awaited<ReturnType<VaultBase['estimateFeeByApi']>>
type HistoryDetailAnswer = Awaited<ReturnType<VaultBase['fetchAccountHistoryDetailByApi']>>

/** What is asked of the network: what contracts hold, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  protected readonly client = new ClientTon(this)

  protected override readTokenDecimals(master: string): Promise<number | undefined> {
    return this.client.findJettonDecimals(master)
  }

  protected override sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    return new ClientCustomRpcTon(rpc).sendBocReturnHash(rawTx)
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const client = new ClientCustomRpcTon(rpcUrl)
    const { blockHeight: bestBlockNumber } = await client.getMasterChainInfo()
    const isMainnet = this.networkId === presetNetworksMap.ton.id
    const checkIsOfNetwork = async () =>
      !isMainnet || ((await client.findNetworkNumber()) ?? MAINNET_NUMBER) === MAINNET_NUMBER
    return { bestBlockNumber, checkIsOfNetwork }
  }

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    return (await this.findPayment(txid)) !== undefined
  }

  /** The server may not have heard yet of the newest block. */
  override async fetchWaitingNonce(): Promise<number> {
    return (await this.client.getWallet(await this.getAccountAddress())).sequenceNo
  }

  /** What carries an order through its contracts. The most of it comes back. */
  override readonly mostTip = 350_000_000n

  override readonly readRefusal = readNodeRefusal

  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    return describeClaims({ decodedTx, decimals: (await this.getNetwork()).decimals })
  }

  override async findObstacle({
    decodedTx: { txid, encodedTx },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    return findObstacle({ client: this.client, txid, encodedTx })
  }

  /** One nanoton too little, and a wallet that sends its whole balance sends nothing. */
  override async estimateFeeByApi(params: FetchFeeEstimateParams): Promise<FeeEstimateAnswer> {
    const { data: estimate } = (await super.estimateFeeByApi(params)).data
    const { baseFee, feeDecimals, nativeDecimals } = estimate
    const reserve = toDecimal(storageReserve).shiftedBy(nativeDecimals - feeDecimals)
    return { data: { data: { ...estimate, baseFee: reserve.plus(baseFee || 0).toFixed() } } }
  }

  /** A wallet that has too little leaves the transfer out, and its transaction still counts as a success. */
  override async fetchAccountHistoryDetailByApi(
    params: FetchAccountHistoryDetailParams,
  ): Promise<HistoryDetailAnswer> {
    const answer = await super.fetchAccountHistoryDetailByApi(params)
    const details = answer.data.data
    if (
      details.data.status !== EOnChainHistoryTxStatus.Success ||
      !(await this.checkIsSkipped(params.txid))
    ) {
      return answer
    }
    return {
      data: { data: { ...details, data: { ...details.data, status: EOnChainHistoryTxStatus.Failed } } },
    }
  }

  private async checkIsSkipped(txid: string): Promise<boolean> {
    const { networkId, backgroundApi } = this
    const accountAddress = await this.getAccountAddress()
    const { pendingTxs, confirmedTxs } = await backgroundApi.simpleDb.localHistory.getAccount({
      networkId,
      accountAddress,
    })
    const own = [...pendingTxs, ...confirmedTxs].find(({ decodedTx }) => decodedTx.txid === txid)?.decodedTx
    if (own?.encodedTx === undefined) return false
    if (own.status === EDecodedTxStatus.Failed) return true
    if (own.status === EDecodedTxStatus.Confirmed) return false
    return (await this.findPayment(txid))?.isSkipped ?? false
  }

  private async findPayment(txid: string): Promise<WalletPayment | undefined> {
    const payments = await this.client.getPayments(await this.getAccountAddress())
    return payments.find((payment) => payment.txid === txid)
  }
}
