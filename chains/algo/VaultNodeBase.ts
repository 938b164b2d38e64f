import { base64 } from '@scure/base'
import { isValidAddress } from 'algosdk'
import { InvalidTransferValue } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { readFields } from '@shared/helpers/readFields'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import { replaceFee } from '../base/fees/replaceFee'
import { getFromNode } from '../base/nodes/getFromNode'
import { describeSpends } from '../base/payments/describeSpends'
import type {
  FetchFeeEstimateParams,
  FixedFeeQuery,
  KnownPayment,
  NodeState,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
  ValidateSendAmountParams,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { ClientAlgo } from './client/ClientAlgo'
import { ClientCustomRpcAlgo } from './client/ClientCustomRpcAlgo'
import { readEncodedTx } from './transactions/encodedTx'
import { MAINNET_GENESIS_HASH } from './core/genesisHash'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { parseFee } from './transactions/parseFee'

/** In microalgos: so much an account has to keep, and as much again for each asset that it holds. */
export const RESERVE = 100_000n

/** What is asked of the network: what accounts hold, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  protected readonly client = new ClientAlgo(this)

  protected override async readTokenDecimals(assetId: string): Promise<number | undefined> {
    const { backgroundApi, networkId } = this
    const getFromOwn = ({ rpc, path }: { rpc: string; path: string }) =>
      new ClientCustomRpcAlgo(rpc).get(path)
    const [answer] = await getFromNode({
      backgroundApi,
      networkId,
      paths: [`/v2/assets/${assetId}`],
      getFromOwn,
    })
    const { decimals } = readFields(readFields(answer).params)
    return typeof decimals === 'number' ? decimals : undefined
  }

  /** Who has nothing can't be paid less than an account has to keep. Without an answer, the network says so itself. */
  override async validateSendAmount({ amount, to, isNative }: ValidateSendAmountParams): Promise<void> {
    const { decimals, symbol } = await this.getNetwork()
    if (!amount || !isNative || !isValidAddress(to) || parseAmount({ amount, decimals }) >= RESERVE) return
    const account = await this.client.accountInformation(to).catch(() => undefined)
    if (account?.balance !== 0n) return
    throw new InvalidTransferValue({
      key: ETranslations.form_amount_recipient_activate,
      info: { amount: formatWholeAmount(writeAmount({ units: RESERVE, decimals })), unit: symbol },
    })
  }

  /** A site's group stays as it is, whatever the network takes now. */
  protected override async findFixedFee({ encodedTx }: FixedFeeQuery) {
    if (!Array.isArray(encodedTx)) return undefined
    const { decimals } = await this.getNetwork()
    const units = readEncodedTx(encodedTx).reduce((sum, { fee }) => sum + fee, 0n)
    const own = { baseFee: writeAmount({ units, decimals }) }
    return { ...own, feeAlgo: [own] }
  }

  /** What is shown is what is paid, also when the server asks for less than the network takes. */
  override async estimateFeeByApi(params: FetchFeeEstimateParams) {
    const [{ data }, { decimals }] = await Promise.all([super.estimateFeeByApi(params), this.getNetwork()])
    const { baseFee, feeAlgo = [{ baseFee }] } = data.data
    const read = (fee = '0') => writeAmount({ units: parseFee({ fee, decimals }), decimals })
    const levels = feeAlgo.map((level) => ({ baseFee: read(level.baseFee) }))
    // Fees are whole coins here, whatever unit the server names: it would be shown, and coins be paid.
    const fee = { feeDecimals: decimals, baseFee: read(baseFee), feeAlgo: levels }
    return { data: { data: replaceFee({ estimate: data.data, fee }) } }
  }

  protected override sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    return new ClientCustomRpcAlgo(rpc).sendRawTransaction(base64.decode(rawTx))
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const { genesisHash, lastRound: bestBlockNumber } = await new ClientCustomRpcAlgo(rpcUrl).getInfo()
    const isMainnet = this.networkId === presetNetworksMap.algo.id
    return { bestBlockNumber, checkIsOfNetwork: () => !isMainnet || genesisHash === MAINNET_GENESIS_HASH }
  }

  override readonly readRefusal = readNodeRefusal

  /** Any number of payments can get into blocks side by side: they only share the balance. */
  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    return { exclusive: [], spends: describeSpends(decodedTx) }
  }

  override async findObstacle({
    decodedTx: { txid, encodedTx, createdAt = 0 },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    const [{ firstValid, lastValid }] = readEncodedTx(encodedTx).toSorted((a, b) =>
      Number(a.lastValid - b.lastValid),
    )
    return findObstacle({
      firstValid,
      lastValid,
      ageMs: Date.now() - createdAt,
      getLastRound: () => this.client.getLastRound(),
      isKnown: () => this.isTransactionKnown({ txid }),
    })
  }
}
