import type { DBWalletType } from '@shared/types/dbWallet'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { EReplaceTxType } from '@shared/enums/decodedTx'
import type { EInternalDappEnum } from '@shared/enums/internalDapp'
import {
  InvalidAddress,
  KelvraError,
  KelvraInternalError,
  NotImplemented,
  VaultKeyringNotDefinedError,
} from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { AccountResource } from '@shared/types/accountResource'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { DecodedTx, DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { EstimateFeeParams } from '@shared/types/estimateFeeParams'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { LightningInvoiceRecord } from '@shared/types/lightning'
import type { LnurlDetails } from '@shared/types/lnurlDetails'
import type { SendTxResult } from '@shared/types/sendTxResult'
import type { SignedTx } from '@shared/types/signedTx'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { SwapOrderToSign } from '@shared/types/swapSignedOrder'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'
import { findKnownDecimals, findKnownToken } from '@shared/tokens/knownTokens'
import type { AssetTransferParams } from './actions/AssetTransferParams'
import { describeCoinTransfer } from './actions/describeCoinTransfer'
import { buildAssetTransferAction } from './actions/buildAssetTransferAction'
import { buildStakingTransfers } from './actions/buildStakingTransfers'
import { buildSwapTransfers } from './actions/buildSwapTransfers'
import { findOnlyPayee } from './actions/findOnlyPayee'
import type { KeyringBase } from './keyrings/KeyringBase'
import { askInTime } from './nodes/askInTime'
import type {
  BroadcastTransactionParams,
  BtcSignContext,
  BtcSignContextParams,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  BuildUnsignedTxParams,
  HoldingChange,
  KnownPayment,
  OrderTrial,
  PrecheckUnsignedTxParams,
  RefusedPayment,
  SendHookParams,
  SendToNodeParams,
  SignTransactionParams,
  SwapCall,
  SwapCallParams,
  TokenActivationCost,
  TxClaims,
  TxObstacle,
  TxRefusal,
  UpdateUnsignedTxParams,
  ValidateSendAmountParams,
  VerifyMessageParams,
} from './types'
import { VaultDataBase } from './VaultDataBase'

const isRevocation = ({ amount, isMax }: ApproveInfo): boolean => amount === '0' && !isMax

export type KeyringMap = Record<DBWalletType, (new (vault: VaultBase) => KeyringBase) | undefined>

/**
 * Works with one chain on behalf of the services, for one network and, as a rule, one account. Each chain has to say what
 * is abstract; what else it doesn't offer throws `NotImplemented`. Its payments are here; its parents have its data, its
 * history and its account.
 */
export abstract class VaultBase extends VaultDataBase {
  /** A kind of wallet without a keyring isn't offered on the chain. */
  abstract readonly keyringMap: KeyringMap
  private keyringOfWallet: KeyringBase | undefined

  /** Of the account's or the wallet's kind. */
  get keyring(): KeyringBase {
    if (!this.keyringOfWallet) throw new VaultKeyringNotDefinedError()
    return this.keyringOfWallet
  }

  /** Only vaults of a chain as such go without one. */
  addKeyring(): void {
    const [kind] = this.walletId.split('-')
    const [, Keyring] = Object.entries(this.keyringMap).find(([candidate]) => candidate === kind) ?? []
    if (!Keyring) throw new VaultKeyringNotDefinedError()
    this.keyringOfWallet = new Keyring(this)
  }

  abstract buildEncodedTx(params: BuildEncodedTxParams): Promise<unknown>

  async buildUnsignedTx(given: BuildUnsignedTxParams): Promise<UnsignedTx> {
    const params = given.encodedTx ? given : await this.countTokens(given)
    const { transfersInfo, swapInfo, approveInfo, prevNonce } = params
    if (!params.encodedTx) {
      await this.refuseLosses(transfersInfo)
      await this.refuseLostMemos(transfersInfo)
      if (approveInfo && !isRevocation(approveInfo)) await this.checkSpender(approveInfo.spender)
    }
    const encodedTx = params.encodedTx ?? (await this.buildEncodedTx(params))
    if (!encodedTx) throw new KelvraInternalError()
    const unsignedTx = await this._buildUnsignedTxFromEncodedTx({ encodedTx, transfersInfo, swapInfo })
    const { nonceRequired } = await this.getVaultSettings()
    if (!nonceRequired || prevNonce === undefined) return unsignedTx
    return this.updateUnsignedTx({ unsignedTx, nonceInfo: { nonce: prevNonce + 1 } })
  }

  /** Nobody gets what is sent to the empty address, from which new tokens seem to come, or to a token's own contract. */
  private async refuseLosses(transfersInfo: TransferInfo[] = []): Promise<void> {
    for (const { to, tokenInfo } of transfersInfo) {
      if (/^0x0+$/.test(to)) throw new InvalidAddress()
      if (!tokenInfo?.address || tokenInfo.isNative) continue
      const [recipient, token] = await Promise.all(
        [to, tokenInfo.address].map((one) => this.normalizeAddress(one)),
      )
      if (recipient === token) throw new InvalidAddress({ key: ETranslations.send_refused_own_contract })
    }
  }

  /** Without it, a provider can't tell whose payment it is. */
  private async refuseLostMemos(transfersInfo: TransferInfo[] = []): Promise<void> {
    if (!transfersInfo.some(({ memo, note, paymentId }) => memo || note || paymentId)) return
    const { withMemo, withNote, withPaymentId, withOpReturn } = await this.getVaultSettings()
    if (withMemo || withNote || withPaymentId || withOpReturn) return
    throw new KelvraError({ key: ETranslations.swap_provider_needs_memo })
  }

  async _buildUnsignedTxFromEncodedTx(
    params: Pick<UnsignedTx, 'encodedTx' | 'transfersInfo' | 'swapInfo'>,
  ): Promise<UnsignedTx> {
    return params
  }

  abstract updateUnsignedTx(params: UpdateUnsignedTxParams): Promise<UnsignedTx>

  abstract buildDecodedTx(params: BuildDecodedTxParams): Promise<DecodedTx>

  /** Of a transaction that nobody has signed yet. */
  protected createDecodedTx(tx: Pick<DecodedTx, 'owner' | 'actions'> & Partial<DecodedTx>): DecodedTx {
    const { accountId, networkId } = this
    return {
      txid: '',
      signer: tx.owner,
      nonce: 0,
      status: EDecodedTxStatus.Pending,
      networkId,
      accountId,
      extraInfo: null,
      ...tx,
    }
  }

  /** Nothing for what isn't a swap, or isn't known as one. */
  async readSwapCall(_encodedTx: unknown): Promise<SwapCall | undefined> {
    return undefined
  }

  /** Whether an order's transaction may take what its confirmation can't show. Where `decodeOrder` tells of it, no. */
  async hidesWork(_order: Pick<UnsignedTx, 'encodedTx' | 'stakingInfo'>): Promise<boolean> {
    return false
  }

  /** Whether nodes of the network can try an order out. */
  readonly hasTrials: boolean = false

  /** In the smallest unit: what an order may take of the coin unasked, as a tip for whoever makes the blocks. */
  readonly mostTip: bigint = 0n

  /** What a trial calls the coin. */
  readonly coinNames: string[] = ['']

  /**
   * By how much an order's transaction changes each holding, as a node tries it out, and others that the chain names. Nothing
   * where none can do that.
   */
  async tryOrder(_trial: OrderTrial): Promise<HoldingChange[] | undefined> {
    return undefined
  }

  /**
   * Whom a transaction pays that does nothing else: for a swap, that brings nothing by itself. Nothing for what may do more
   * than can be read.
   */
  async findOnlyPayee(encodedTx: unknown): Promise<string | undefined> {
    const { actions } = await this.buildDecodedTx({ unsignedTx: { encodedTx } })
    return findOnlyPayee(actions)
  }

  /**
   * Whether an order also takes what none needs, as far as its transaction says so: the account itself, leave to take from
   * it, or a thing that isn't traded. The sentence that all orders have which nobody can read would cover it.
   */
  async takesUnordered(_order: { unsignedTx: UnsignedTx }): Promise<boolean> {
    return false
  }

  /** The id of an order that its owner signs, as the exchange's contract counts it. */
  async identifyOrder(_order: SwapOrderToSign & { owner: string }): Promise<string> {
    throw new NotImplemented()
  }

  /** How much of an order the contract has traded, in units of what its kind names. */
  async fetchFilledAmount(_order: { contract: string; orderId: string }): Promise<bigint> {
    throw new NotImplemented()
  }

  async buildEstimateFeeParams({
    encodedTx,
  }: {
    encodedTx?: unknown
  }): Promise<{ encodedTx?: unknown; estimateFeeParams?: EstimateFeeParams }> {
    return { encodedTx }
  }

  async buildParseTransactionParams({ encodedTx }: { encodedTx: unknown }): Promise<{ encodedTx: unknown }> {
    return { encodedTx }
  }

  /** Throws to stop the send. */
  async precheckUnsignedTx(_params: PrecheckUnsignedTxParams): Promise<void> {}

  /** Throws what is wrong with an amount, in words for the user. */
  async validateSendAmount(_params: ValidateSendAmountParams): Promise<void> {}

  /**
   * Whether coins sent there belong to a program or a thing on the chain, as far as its nodes or the address itself can
   * tell: the server may not. It may count whether the app pays them itself.
   */
  async checkIsContract(_address: string, _isPaidHere?: boolean): Promise<boolean> {
    return false
  }

  /** Whether a contract is there that can take what is approved. Nothing where the chain can't tell. */
  protected async checkCanSpend(_address: string): Promise<boolean | undefined> {
    return undefined
  }

  /**
   * Throws where a provider would have tokens approved for a person: whoever has the key of a plain address could take
   * them, and nothing would come back.
   */
  async checkSpender(spender: string): Promise<void> {
    if ((await askInTime(() => this.checkCanSpend(spender))) !== false) return
    throw new KelvraError({ key: ETranslations.send_refused_spender })
  }

  async preActionsBeforeConfirm(_params: SendHookParams): Promise<Record<string, unknown> | undefined> {
    return undefined
  }

  async preActionsBeforeSending(
    _params: SendHookParams & { tronResourceRentalInfo?: TronResourceRentalInfo },
  ): Promise<{ preSendTx: { txid: string } } | undefined> {
    return undefined
  }

  /** Right before a signature: gives a new end to what runs out, however long the user was asked things. */
  async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    return unsignedTx
  }

  signTransaction(params: SignTransactionParams): Promise<SignedTx> {
    return this.keyring.signTransaction(params)
  }

  async verifyMessage(_params: VerifyMessageParams): Promise<{ valid: boolean }> {
    throw new NotImplemented()
  }

  async broadcastTransaction(params: BroadcastTransactionParams): Promise<SignedTx> {
    const txid = await this.backgroundApi.serviceSend.broadcastTransaction(params)
    return { ...params.signedTx, txid }
  }

  async broadcastTransactionFromCustomRpc({
    customRpcInfo: { rpc },
    signedTx,
  }: BroadcastTransactionParams & { customRpcInfo: { rpc?: string } }): Promise<SignedTx> {
    if (!rpc) throw new KelvraInternalError('Invalid rpc url')
    return { ...signedTx, txid: await this.sendToNode({ rpc, signedTx }) }
  }

  /** Gives the transaction's id, as the node tells it if it does. */
  protected async sendToNode(_params: SendToNodeParams): Promise<string> {
    throw new NotImplemented()
  }

  /** Whether the id that a node gave can be the transaction's. One that a dapp signed comes without an id. */
  verifyTxId({ txid, signedTx }: { txid: string; signedTx: SignedTx }): boolean {
    return Boolean(txid) && (!signedTx.txid || txid.toLowerCase() === signedTx.txid.toLowerCase())
  }

  /**
   * Whether the network has it, in a block or waiting for one. Fails while nobody can tell. By the server's history,
   * unless the chain's nodes can be asked.
   */
  async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    const { accountId, networkId } = this
    const accountAddress = await this.getAccountAddress()
    const query = { accountId, networkId, accountAddress, txid }
    const { status, from } = (await this.fetchAccountHistoryDetail(query)).data.data.data
    // Of a transaction that it doesn't know, the server tells nothing but that it is pending.
    return status !== EOnChainHistoryTxStatus.Pending || from !== undefined
  }

  /** Whether it has failed in its block, by the receipt of the network's node. Nothing while none tells. */
  async checkHasFailed(_query: { txid: string }): Promise<boolean | undefined> {
    return undefined
  }

  /** What an error of a broadcast says of the bytes. Nothing where it leaves that open. */
  abstract readonly readRefusal: (error: unknown, payment?: RefusedPayment) => TxRefusal | undefined

  /** What a transaction of the account's history uses up. */
  abstract describeClaims(payment: KnownPayment): Promise<TxClaims>

  /**
   * Nothing as long as the transaction may still get into a block. Fails while nobody can tell, which must not last: a
   * payment that can't arrive any more would wait for ever.
   */
  abstract findObstacle(payment: KnownPayment): Promise<TxObstacle | undefined>

  /** Whether the account is proven to have paid something else in its place. A node's word proves nothing. */
  async checkIsOvertaken(_tx: AccountHistoryTx): Promise<boolean> {
    return false
  }

  /**
   * Past its end, a payment is refused. Gives for how many milliseconds a node that lags may still let it in, or nothing
   * for one that isn't past its end.
   */
  async fetchLastChanceMs(payment: KnownPayment): Promise<number | undefined> {
    return (await this.findObstacle(payment))?.hasRunOut ? 0 : undefined
  }

  /** Nonces: the first one that nothing uses which the network has, what other devices have waiting there included. */
  async fetchWaitingNonce(): Promise<number> {
    throw new NotImplemented()
  }

  /** What a spender may still move of the owner's tokens: a whole number of their smallest unit. */
  async fetchAllowance(_params: { tokenAddress: string; owner: string; spender: string }): Promise<string> {
    throw new NotImplemented()
  }

  /** The same of many at once, by the user's own node. Nothing where a token doesn't tell. */
  async fetchAllowances(_params: {
    owner: string
    approvals: { tokenAddress: string; spender: string }[]
  }): Promise<(string | undefined)[]> {
    throw new NotImplemented()
  }

  async afterSendTxAction(_params: {
    networkId: string
    accountId: string
    result: SendTxResult[]
  }): Promise<void> {}

  /** EVM: the transaction that takes the place of a pending one. Its fee is still the old one. */
  async buildReplaceEncodedTx(_params: {
    decodedTx: DecodedTx
    replaceType: EReplaceTxType
  }): Promise<EvmEncodedTx> {
    throw new NotImplemented()
  }

  async isEarliestLocalPendingTx(_params: { encodedTx: unknown }): Promise<boolean> {
    throw new NotImplemented()
  }

  /** Bitcoin: the pending ones that an accelerator has taken up, marked so. Never fails. */
  async getPendingTxsToUpdate(_params: { pendingTxs: AccountHistoryTx[] }): Promise<AccountHistoryTx[]> {
    return []
  }

  /** Tron: energy and bandwidth. */
  async fetchAccountResources(): Promise<AccountResource[]> {
    throw new NotImplemented()
  }

  /** Whether an account, which may be anybody's, can be paid in a token. */
  async checkCanHold(_holding: { address: string; token: TokenInfo }): Promise<boolean> {
    return true
  }

  /** What an account pays before it can hold a token. Nothing where it can already. */
  async getTokenActivationCost(_token: TokenInfo): Promise<TokenActivationCost | undefined> {
    throw new NotImplemented()
  }

  /** Whether the account can hold the token now, or will once what was sent for that is in a block. */
  async activateToken(_params: {
    token: TokenInfo
    /** As the user has seen it, in coins. */
    fee?: string
  }): Promise<boolean> {
    throw new NotImplemented()
  }

  /**
   * By its id on the network, which is empty for the coin. Nothing where nobody knows it, or how it counts; the coin is
   * always known.
   */
  readonly getToken = async (tokenIdOnNetwork: string): Promise<TokenInfo | null> => {
    const { accountId, networkId, backgroundApi } = this
    const ask = () => backgroundApi.serviceToken.getToken({ accountId, networkId, tokenIdOnNetwork })
    const coin = await this.findCoin(tokenIdOnNetwork)
    const token = coin
      ? ((await askInTime(ask)) ?? coin)
      : ((await ask()) ?? (await this.findWellKnown(tokenIdOnNetwork)))
    return token && this.findCounted(token)
  }

  /** By a server's silence, a payment of coins would be a call of something, and nobody would see the amount. */
  private async findCoin(tokenIdOnNetwork: string): Promise<TokenInfo | undefined> {
    const { nativeTokenAddress: address = '' } = await this.getNetworkInfo()
    if (tokenIdOnNetwork && tokenIdOnNetwork !== address) return undefined
    const { decimals, symbol, logoURI } = await this.getNetwork()
    return { address, symbol, name: symbol, decimals, logoURI, isNative: true }
  }

  /** By a server's silence, a payment in dollars would be a call that only the server can explain. */
  private async findWellKnown(address: string): Promise<TokenInfo | null> {
    const named = { networkId: this.networkId, address: await this.writeTokenAddress(address) }
    const { symbol } = findKnownToken(named) ?? {}
    const decimals = findKnownDecimals(named)
    if (!symbol || decimals === undefined) return null
    return { address, symbol, name: symbol, decimals, isNative: false }
  }

  /**
   * In the form in which the wallet knows tokens. Chains read others, too: by such a one, the server alone would say how
   * dollars count.
   */
  protected async writeTokenAddress(address: string): Promise<string> {
    return this.normalizeAddress(address)
  }

  /** The number of decimals, as the token's own contract tells it. Nothing where the chain can't be asked. */
  protected async readTokenDecimals(_address: string): Promise<number | undefined> {
    return undefined
  }

  private readonly contractDecimals = new Map<string, number>()

  /**
   * Its contract says what it is and how it counts. By wrong decimals of the server's, a hundred times as much is paid as
   * shown; by a wrong name, a site takes dollars for something worthless.
   */
  async countByContract(token: TokenInfo): Promise<TokenInfo> {
    const counted = await this.findCounted(token)
    if (counted) return counted
    throw new KelvraError({ key: ETranslations.send_refused_decimals, info: { symbol: token.symbol } })
  }

  private async findCounted(token: TokenInfo): Promise<TokenInfo | null> {
    const { address } = token
    const { nativeTokenAddress } = await this.getNetworkInfo()
    // By the address alone: a server that calls a token the coin would have coins paid in its place.
    if (!address || address === nativeTokenAddress) {
      const { decimals, symbol } = await this.getNetwork()
      return { ...token, decimals, symbol }
    }
    const named = { networkId: this.networkId, address: await this.writeTokenAddress(address) }
    const { symbol = token.symbol } = findKnownToken(named) ?? {}
    const decimals = findKnownDecimals(named) ?? (await this.countDecimals(token))
    return decimals === undefined ? null : { ...token, symbol, decimals, isNative: false }
  }

  /** Nothing where the user's own node, which may be anybody's, says something else than the server. */
  private async countDecimals({ address, decimals: told }: TokenInfo): Promise<number | undefined> {
    const known = this.contractDecimals.get(address)
    if (known !== undefined) return known
    const decimals = await Promise.race([
      this.readTokenDecimals(address).catch(() => undefined),
      wait(getTimeDurationMs({ seconds: 3 })),
    ])
    if (typeof decimals !== 'number' || !Number.isInteger(decimals) || decimals < 0) return told
    if (decimals !== told && (await this.hasOwnNode())) return undefined
    this.contractDecimals.set(address, decimals)
    return decimals
  }

  private async hasOwnNode(): Promise<boolean> {
    const { networkId, backgroundApi } = this
    const customRpc = await backgroundApi.serviceCustomRpc.getCustomRpcForNetwork(networkId)
    return customRpc?.enabled === true
  }

  private async countTokens(params: BuildUnsignedTxParams): Promise<BuildUnsignedTxParams> {
    const count = async <Info extends { tokenInfo?: TokenInfo }>(info: Info): Promise<Info> =>
      info.tokenInfo ? { ...info, tokenInfo: await this.countByContract(info.tokenInfo) } : info
    const { transfersInfo, approveInfo } = params
    // Nothing is nothing in any decimals: a token that counts oddly can still be taken back.
    return {
      ...params,
      ...(transfersInfo && { transfersInfo: await Promise.all(transfersInfo.map(count)) }),
      ...(approveInfo && !isRevocation(approveInfo) && { approveInfo: await count(approveInfo) }),
    }
  }

  /** Of a transaction, or of the part of one, that makes a single transfer. */
  readonly buildTransferAction = (transfer: DecodedTxTransferInfo): Promise<DecodedTxAction> =>
    this.buildTxTransferAssetAction({ from: transfer.from, to: transfer.to, transfers: [transfer] })

  /** Of a payment in the network's coin. */
  async buildCoinTransferAction(payment: {
    from: string
    to: string
    units: string | bigint
  }): Promise<DecodedTxAction> {
    const [network, token] = await Promise.all([this.getNetwork(), this.getToken('')])
    return this.buildTransferAction(describeCoinTransfer({ ...payment, network, token }))
  }

  async buildTxTransferAssetAction(params: AssetTransferParams): Promise<DecodedTxAction> {
    const [accountAddress, network] = await Promise.all([this.getAccountAddress(), this.getNetwork()])
    // A swap and an earn order bring what a server calls it: the coin would pass for something worthless.
    const transfers = params.transfers.map((transfer) => {
      const isOwnCoin = transfer.isNative && (transfer.networkId ?? network.id) === network.id
      return isOwnCoin ? { ...transfer, symbol: network.symbol } : transfer
    })
    return buildAssetTransferAction({ ...params, transfers, accountAddress, network })
  }

  buildInternalSwapAction({
    swapInfo,
    swapData,
    swapToAddress = swapInfo.swapBuildResData.deposit?.to ?? '',
  }: {
    swapInfo: SwapTxInfo
    swapData?: string
    swapToAddress?: string
  }): Promise<DecodedTxAction> {
    return this.buildTxTransferAssetAction({
      ...buildSwapTransfers(swapInfo),
      to: swapToAddress,
      data: swapData,
    })
  }

  buildInternalStakingAction({
    stakingInfo,
    accountAddress,
    stakingData,
    stakingToAddress = '',
  }: {
    stakingInfo: StakingInfo
    accountAddress: string
    stakingData?: string
    stakingToAddress?: string
  }): Promise<DecodedTxAction> {
    return this.buildTxTransferAssetAction({
      ...buildStakingTransfers({ stakingInfo, accountAddress }),
      to: stakingToAddress,
      data: stakingData,
    })
  }

  /** Puts the chain's own form around the call that a swap's quote brought along. */
  async buildOkxSwapEncodedTx(_params: SwapCallParams): Promise<unknown> {
    throw new NotImplemented()
  }

  /** Of a transaction that somebody else has put together for one of the app's own screens. */
  async buildInternalDappEncodedTx({
    internalDappTx,
  }: {
    internalDappTx: unknown
    internalDappType: EInternalDappEnum
  }): Promise<unknown> {
    // Whoever built it doesn't decide who pays.
    return isPlainObject(internalDappTx)
      ? { ...internalDappTx, from: await this.getAccountAddress() }
      : internalDappTx
  }

  /** Solana: what a site hands in, with a fee that gets it into a block. Empty where it has to stay as it is. */
  async attachFeeInfoToDAppEncodedTx(_params: {
    encodedTx: unknown
    feeInfo?: FeeInfoUnit
  }): Promise<string> {
    throw new NotImplemented()
  }

  /** Bitcoin family: raw transactions as hex, by id. */
  async collectTxsByApi(_txids: string[]): Promise<Record<string, string>> {
    throw new NotImplemented()
  }

  /** Bitcoin family: where the addresses that a signature is for stand in the account. */
  async prepareBtcSignExtraInfo(_params: BtcSignContextParams): Promise<BtcSignContext> {
    throw new NotImplemented()
  }

  /** Lightning: an invoice that others can pay. The amount is in satoshis. */
  async createInvoice(_params: { amount: string; description?: string }): Promise<LightningInvoiceRecord> {
    throw new NotImplemented()
  }

  /** Lightning: what has become of an invoice. */
  async fetchInvoice(_params: { paymentHash: string }): Promise<LightningInvoiceRecord> {
    throw new NotImplemented()
  }

  /** Lightning: the address that logs the account in at a service. */
  async lnurlAuth(_params: { lnurlDetail: LnurlDetails }): Promise<string> {
    throw new NotImplemented()
  }

  /** The vault left the factory's cache. Who still holds it may go on using it. */
  async destroy(): Promise<void> {}
}
