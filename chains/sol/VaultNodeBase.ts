import { isAddress } from '@solana/kit'
import { SYSTEM_PROGRAM_ADDRESS } from '@solana-program/system'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { MinimumTransferAmountError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { DecodedTx } from '@shared/types/decodedTx'
import type {
  FixedFeeQuery,
  HoldingChange,
  KnownPayment,
  NodeState,
  OrderTrial,
  PrecheckUnsignedTxParams,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
  ValidateSendAmountParams,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { ClientCustomRpcSol } from './client/ClientCustomRpcSol'
import { ClientSol } from './client/ClientSol'
import { checkRest } from './payments/checkRest'
import { describeClaims } from './payments/describeClaims'
import { findEmptyingLimit } from './payments/findEmptyingLimit'
import { findObstacle, getLastChanceMs } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { readComputeUnitPrice } from './transactions/computeBudget'
import { checkIsSigned } from './transactions/encodedTx'
import { readMessage } from './transactions/message'
import { tokenPrograms } from './transactions/tokenTransfers'
import { WRAPPED_COIN } from './trial/countChanges'
import { tryTransaction } from './trial/tryTransaction'

/** Test networks have the same addresses. */
const MAINNET_GENESIS_HASH = '5eykt4UsFv8P8NJdTREpY1vzqKqZKvdpKuc147dw2N9d'

/** What an account of theirs holds, its owner can take out with a key. */
const programsOfOwners: string[] = [
  SYSTEM_PROGRAM_ADDRESS,
  'Stake11111111111111111111111111111111111111',
  'Vote111111111111111111111111111111111111111',
  ...tokenPrograms,
]

/** In SOL: more than an empty account has to keep. */
const MOST_RENT = '0.001'

/** In compute units: the payment of SOL, with the two instructions that set its own fee. */
export const SOL_PAYMENT_UNITS = 450

/** What is asked of the network: what accounts hold, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  protected readonly client = new ClientSol(this)

  protected override async readTokenDecimals(mint: string): Promise<number | undefined> {
    const [state] = await this.client.getAccountStates({ addresses: [mint], length: 45 })
    return state && tokenPrograms.includes(state.program) ? state.data[44] : undefined
  }

  override async validateSendAmount(send: ValidateSendAmountParams): Promise<void> {
    const { amount, tokenBalance, to, isNative } = send
    if (!amount || !isNative) return
    const rest = toDecimal(tokenBalance).minus(amount)
    if (rest.gt(0) && rest.lt(MOST_RENT) && to !== (await this.getAccountAddress())) {
      const network = await this.getNetwork()
      // The fee comes off the rest, too: what is too little already stays so, unless the fee is all of it.
      const units = parseAmount({ amount: rest.toFixed(), decimals: network.decimals })
      const least = await this.client.getLeastBalance(0).catch(() => 0n)
      if (!(await this.findEmptyingLimit(units))) checkRest({ rest: units, least, network })
    }
    await this.checkRecipient(send)
  }

  /** For a payment of SOL that leaves so much, at the fees that are on offer. */
  protected async findEmptyingLimit(rest: bigint): Promise<number | undefined> {
    const [{ decimals }, accountAddress] = await Promise.all([this.getNetwork(), this.getAccountAddress()])
    if (rest <= 0n || rest >= parseAmount({ amount: MOST_RENT, decimals })) return undefined
    const { accountId, networkId, backgroundApi } = this
    const readPrices = async () => {
      if (await this.checkIsPriceDisabled()) return ['0']
      const { feeSol = [] } = await backgroundApi.serviceGas.estimateFee({
        accountId,
        networkId,
        accountAddress,
      })
      // The one in the middle is chosen at first.
      return [...feeSol.slice(1), ...feeSol.slice(0, 1)].map(({ computeUnitPrice }) => computeUnitPrice)
    }
    const prices = await readPrices().catch(() => [])
    return findEmptyingLimit({
      rest,
      least: SOL_PAYMENT_UNITS,
      prices: prices.map((amount) => parseAmount({ amount, decimals: 0 })),
    })
  }

  /** With the fee, and what the recipient's new account costs, less is left than the form could know. */
  override async precheckUnsignedTx({
    unsignedTx,
    precheckTiming,
    nativeAmountInfo,
  }: PrecheckUnsignedTxParams): Promise<void> {
    const { transfersInfo = [] } = unsignedTx
    const isAll = nativeAmountInfo?.maxSendAmount || transfersInfo.some(({ isMaxSend }) => isMaxSend)
    if (precheckTiming !== ESendPreCheckTimingEnum.Confirm || transfersInfo.length === 0 || isAll) return
    const [network, address] = await Promise.all([this.getNetwork(), this.getAccountAddress()])
    if (transfersInfo.some(({ to }) => to === address)) return
    const readRest = async () => {
      const [balance, least, decodedTx] = await Promise.all([
        this.client.getBalance(address),
        this.client.getLeastBalance(0),
        this.buildDecodedTx({ unsignedTx }),
      ])
      const { decimals } = network
      const { spends } = describeClaims({ decodedTx, decimals })
      return { rest: balance - parseAmount({ amount: spends[''] ?? '0', decimals }), least }
    }
    const told = await readRest().catch(() => undefined)
    if (told) checkRest({ ...told, network })
  }

  /** The network opens no account for less than a small amount. Without an answer, it is left to say so itself. */
  private async checkRecipient({ amount, to }: ValidateSendAmountParams): Promise<void> {
    if (!isAddress(to) || toDecimal(amount).gt(MOST_RENT)) return
    const { decimals, symbol } = await this.getNetwork()
    const findLeast = async () => {
      if (await this.client.getAccountInfo({ address: to })) return 0n
      return this.client.getLeastBalance(0)
    }
    const least = await findLeast().catch(() => 0n)
    if (parseAmount({ amount, decimals }) >= least) return
    const text = writeTokenAmount({ amount: writeAmount({ units: least, decimals }), symbol })
    throw new MinimumTransferAmountError({ info: { amount: text } })
  }

  /** Pools and the like belong to a program, and so do some smart wallets. */
  override async checkIsContract(address: string, isPaidHere = false): Promise<boolean> {
    const account = await this.client.getAccountInfo({ address })
    // Others may pay a token's account as if it were a wallet.
    if (account?.token && !isPaidHere) return true
    return account !== undefined && !programsOfOwners.includes(account.owner)
  }

  /** A price that can't be changed any more is the one that is paid, whatever the network asks for now. */
  protected override async findFixedFee({ encodedTx }: FixedFeeQuery) {
    if (encodedTx == null || !(checkIsSigned(encodedTx) || (await this.checkIsPriceDisabled()))) {
      return undefined
    }
    return { feeSol: [{ computeUnitPrice: readComputeUnitPrice(readMessage(encodedTx)).toString() }] }
  }

  protected checkIsPriceDisabled(): Promise<boolean> {
    return this.backgroundApi.serviceSetting.checkIsSolanaPriorityFeeDisabled()
  }

  protected override sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    return new ClientCustomRpcSol(rpc).broadcastTransaction(rawTx)
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const client = new ClientCustomRpcSol(rpcUrl)
    const { bestBlockNumber } = await client.getInfo()
    const isMainnet = this.networkId === presetNetworksMap.sol.id
    const checkIsOfNetwork = async () =>
      !isMainnet || (await client.call('getGenesisHash')) === MAINNET_GENESIS_HASH
    return { bestBlockNumber, checkIsOfNetwork }
  }

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    return (await this.client.findTransaction({ txid })).isKnown
  }

  override async checkHasFailed({ txid }: { txid: string }): Promise<boolean | undefined> {
    return (await this.client.findTransaction({ txid })).hasFailed
  }

  /** A usual tip, and what an account had to keep that the exchange closes. */
  override readonly mostTip = 2_500_000n

  override readonly coinNames = ['', WRAPPED_COIN]

  override readonly hasTrials = true

  override async tryOrder({ encodedTx, traded }: OrderTrial): Promise<HoldingChange[] | undefined> {
    return tryTransaction({ client: this.client, encodedTx, owner: await this.getAccountAddress(), traded })
  }

  override readonly readRefusal = readNodeRefusal

  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    return describeClaims({ decodedTx, decimals: (await this.getNetwork()).decimals })
  }

  override async findObstacle({ decodedTx }: KnownPayment): Promise<TxObstacle | undefined> {
    const payment = this.readEnd(decodedTx)
    return payment && findObstacle(payment)
  }

  override async fetchLastChanceMs({ decodedTx }: KnownPayment): Promise<number | undefined> {
    const payment = this.readEnd(decodedTx)
    return payment && getLastChanceMs(payment)
  }

  /** Nothing for a payment without an end, which may still get in. */
  private readEnd({
    txid,
    extraInfo,
    createdAt = 0,
  }: DecodedTx): Parameters<typeof findObstacle>[0] | undefined {
    const lastValidBlockHeight = isPlainObject(extraInfo) ? extraInfo.lastValidBlockHeight : undefined
    if (typeof lastValidBlockHeight !== 'number') return undefined
    return { client: this.client, txid, lastValidBlockHeight, ageMs: Date.now() - createdAt }
  }
}
