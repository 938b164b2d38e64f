import type { BtcFreshAddressRecord } from '@background/dbs/simple/entities/SimpleDbEntityBTCFreshAddress'
import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import type { EReplaceTxType } from '@shared/enums/decodedTx'
import type { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { EstimateFeeParams } from '@shared/types/estimateFeeParams'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { OnChainHistoryNfts, OnChainHistoryTokens, OnChainHistoryTx } from '@shared/types/onChainHistory'
import type { SendTxResult } from '@shared/types/sendTxResult'
import type { AccountDetails } from '@shared/types/serverAccount'
import type { ServerFeeEstimate } from '@shared/types/serverFee'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenDetail } from '@shared/types/serverToken'
import type { SignedTx } from '@shared/types/signedTx'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type {
  NativeAmountInfo,
  NonceInfo,
  TokenApproveInfo,
  TronResourceRentalInfo,
} from '@shared/types/unsignedTxUpdates'
import type { VaultNetworkInfo, VaultSettings } from '@shared/types/vaultSettings'
import type { WrappedInfo } from '@shared/types/wrappedInfo'
import type { ChainKeyring } from './ChainKeyring'
import type { AddressValidation, GeneralInput, GeneralInputValidation } from './generalInput'
import type { BroadcastTransactionParams, SignTransactionParams } from './signing'

/** A reply in the wallet server's form, also where the network's own node gave it. */
export type ServerAnswer<Data> = { data: { data: Data } }

type AccountRequest = { accountId?: string; signal?: AbortSignal }

export type FetchAccountDetailsParams = ServerRequest<'fetchAccount'> & AccountRequest
export type FetchTokenListParams = AccountRequest & {
  requestApiParams: ServerRequest<'fetchTokenList'>
  flag?: string
}
export type FetchTokenDetailsParams = ServerRequest<'fetchTokenDetails'> &
  AccountRequest & { withCheckInscription?: boolean; withFrozenBalance?: boolean }
export type FetchAccountHistoryDetailParams = ServerRequest<'fetchHistoryDetail'> & AccountRequest
export type FetchFeeEstimateParams = ServerRequest<'estimateFee'> & AccountRequest

export type BuildAccountAddressDetailParams = {
  networkId: string
  account: DBAccount
  networkInfo: VaultNetworkInfo
  /** Of an account in an outside wallet. */
  externalAccountAddress?: string
}

/** What a transaction is to do. The first one that is set counts, in this order. */
export type BuildEncodedTxParams = {
  transfersInfo?: TransferInfo[]
  approveInfo?: ApproveInfo
  wrappedInfo?: WrappedInfo
  specifiedFeeRate?: string
}

export type BuildUnsignedTxParams = BuildEncodedTxParams & {
  /** Ready made, as from a dapp. */
  encodedTx?: unknown
  /** Of the transaction that goes out right before this one. */
  prevNonce?: number
  feeInfo?: FeeInfoUnit
  swapInfo?: SwapTxInfo
}

export type UpdateUnsignedTxParams = {
  unsignedTx: UnsignedTx
  feeInfo?: FeeInfoUnit
  nonceInfo?: NonceInfo
  nativeAmountInfo?: NativeAmountInfo
  tokenApproveInfo?: TokenApproveInfo
  dataInfo?: { data: string }
  feeInfoEditable?: boolean
  tronResourceRentalInfo?: TronResourceRentalInfo
}

export type BuildDecodedTxParams = {
  unsignedTx: UnsignedTx
  transferPayload?: TransferPayload
  saveToLocalHistory?: boolean
  isToContract?: boolean
}

export type PrecheckUnsignedTxParams = {
  unsignedTx: UnsignedTx
  precheckTiming: ESendPreCheckTimingEnum
  nativeAmountInfo?: NativeAmountInfo
  feeInfo?: FeeInfoUnit
}

export type ValidateSendAmountParams = {
  /** In token units, as is the balance. */
  amount: string
  tokenBalance: string
  /** The recipient as it was typed. */
  to: string
  isNative?: boolean
}

export type BuildHistoryTxParams = {
  decodedTx: DecodedTx
  signedTx?: SignedTx
  historyTxToMerge?: AccountHistoryTx
  isSigner?: boolean
  isLocalCreated?: boolean
  dbAccount?: DBAccount
  $key?: string
  accountAddress?: string
  xpub?: string
}

/** One of the accounts that an all-networks account stands for. */
export type AllNetworkHistoryExtraItem = {
  accountId: string
  networkId: string
  accountAddress: string
  accountXpub?: string
}

export type BuildOnChainHistoryTxParams = {
  accountId: string
  networkId: string
  accountAddress: string
  xpub?: string
  onChainHistoryTx: OnChainHistoryTx
  tokens: OnChainHistoryTokens
  nfts: OnChainHistoryNfts
  allNetworkHistoryExtraItems?: AllNetworkHistoryExtraItem[]
  /** Shared by all entries of one page. */
  dbAccountCache?: Record<string, DBAccount>
  index?: number
}

export type CustomRpcEndpointStatus = {
  /** Whole milliseconds. */
  responseTime: number
  bestBlockNumber: number
  chainId?: number
}

export type SendHookParams = { accountId: string; networkId: string; unsignedTxs: UnsignedTx[] }

/** The account and network facts of a vault. */
interface Facts {
  readonly networkId: string
  /** Empty on vaults of a chain or a wallet only. */
  readonly accountId: string
  readonly walletId: string

  getNetwork(): Promise<ServerNetwork>
  getNetworkInfo(): Promise<VaultNetworkInfo>
  getNetworkChainId(): Promise<string>
  getNetworkImpl(): Promise<string>
  getVaultSettings(): Promise<VaultSettings>
  getAccount(params?: { dbAccount?: DBAccount }): Promise<NetworkAccount>
  getAccountAddress(): Promise<string>
  getAccountPath(): Promise<string>
  getAccountXpub(): Promise<string | undefined>
  /** What requests to the server carry for this account. */
  getXpubFromAccount(account: DBAccount): Promise<string | undefined>
  buildAccountAddressDetail(params: BuildAccountAddressDetailParams): Promise<AccountAddressDetail>
  validateAddress(address: string): Promise<AddressValidation>
  validateGeneralInput(params: GeneralInput): Promise<GeneralInputValidation>
  /** Takes and gives encoded text: the key as typed, and the hex that is stored. Empty if it can't be read. */
  getPrivateKeyFromImported(params: { input: string }): Promise<{ privateKey: string }>
}

interface Transactions {
  buildEncodedTx(params: BuildEncodedTxParams): Promise<unknown>
  buildUnsignedTx(params: BuildUnsignedTxParams): Promise<UnsignedTx>
  updateUnsignedTx(params: UpdateUnsignedTxParams): Promise<UnsignedTx>
  buildDecodedTx(params: BuildDecodedTxParams): Promise<DecodedTx>
  buildEstimateFeeParams(params: {
    encodedTx?: unknown
  }): Promise<{ encodedTx?: unknown; estimateFeeParams?: EstimateFeeParams }>
  buildParseTransactionParams(params: { encodedTx: unknown }): Promise<{ encodedTx: unknown }>
  /** Throws to stop the send. */
  precheckUnsignedTx(params: PrecheckUnsignedTxParams): Promise<void>
  /** Throws what is wrong with an amount, in words for the user. */
  validateSendAmount(params: ValidateSendAmountParams): Promise<void>
  preActionsBeforeConfirm(params: SendHookParams): Promise<Record<string, unknown> | undefined>
  preActionsBeforeSending(
    params: SendHookParams & { tronResourceRentalInfo?: TronResourceRentalInfo },
  ): Promise<void>
  signTransaction(params: SignTransactionParams): Promise<SignedTx>
  broadcastTransaction(params: BroadcastTransactionParams): Promise<SignedTx>
  broadcastTransactionFromCustomRpc(
    params: BroadcastTransactionParams & { customRpcInfo: { rpc?: string } },
  ): Promise<SignedTx>
  /** Whether the id that a node gave can be the transaction's. */
  verifyTxId(params: { txid: string; signedTx: SignedTx }): boolean
  checkShouldRetryBroadcastTx(error: unknown): boolean
  /** Whether the network has it, in a block or waiting for one. Fails while nobody can tell. */
  isTransactionKnown(params: { txid: string }): Promise<boolean>
  afterSendTxAction(params: { networkId: string; accountId: string; result: SendTxResult[] }): Promise<void>
  /** EVM: the transaction that takes the place of a pending one. */
  buildReplaceEncodedTx(params: { decodedTx: DecodedTx; replaceType: EReplaceTxType }): Promise<unknown>
  isEarliestLocalPendingTx(params: { encodedTx: unknown }): Promise<boolean>
  /** Bitcoin: the pending ones that an accelerator has taken up, marked so. Never fails. */
  getPendingTxsToUpdate(params: { pendingTxs: AccountHistoryTx[] }): Promise<AccountHistoryTx[]>
}

interface ChainData {
  fetchAccountDetails(params: FetchAccountDetailsParams): Promise<ServerAnswer<AccountDetails>>
  fillAccountDetails(params: { accountDetails: AccountDetails }): Promise<AccountDetails>
  fetchTokenList(params: FetchTokenListParams): Promise<ServerAnswer<ServerReply<'fetchTokenList'>>>
  fetchTokenDetails(params: FetchTokenDetailsParams): Promise<ServerAnswer<TokenDetail[]>>
  fillTokensDetails(params: { tokensDetails: TokenDetail[] }): Promise<TokenDetail[]>
  fetchAccountHistoryDetail(
    params: FetchAccountHistoryDetailParams,
  ): Promise<ServerAnswer<ServerReply<'fetchHistoryDetail'>>>
  estimateFee(params: FetchFeeEstimateParams): Promise<ServerAnswer<ServerFeeEstimate>>
  buildHistoryTx(params: BuildHistoryTxParams): Promise<AccountHistoryTx>
  /** Nothing when the entry can't be read. */
  buildOnChainHistoryTx(params: BuildOnChainHistoryTxParams): Promise<AccountHistoryTx | undefined>
  /** Renews the credential for the vault's own server, where it has one. */
  exchangeToken(): Promise<void>
  /** Nothing where the chain has no names of its own. */
  resolveDomainName(params: { name: string }): Promise<{ names: { value: string }[] } | undefined>
  verifyMessage(params: {
    message: string
    address: string
    signature: string
    format?: string
  }): Promise<{ valid: boolean }>
  /** The answer of the user's own node, unread. */
  proxyJsonRPCCall(request: { method: string; params?: unknown }): Promise<unknown>
  getCustomRpcEndpointStatus(params: {
    rpcUrl: string
    validateChainId?: boolean
  }): Promise<CustomRpcEndpointStatus>
  /** EVM: what fees a node's network knows. */
  checkFeeSupportInfo(params: { rpcUrl: string }): Promise<{ isEIP1559FeeEnabled: boolean }>
  /** Bitcoin: the addresses of an account's extended public key, by full path. */
  deriveAddressesByPaths(params: { dbAccount: DBAccount; paths: string[] }): Promise<Record<string, string>>
  /** Bitcoin: which of an account's addresses the chain has seen, and which come next. */
  fetchFreshAddresses(params: { dbAccount: DBAccount; deriveType: string }): Promise<BtcFreshAddressRecord>
}

/**
 * Works with one chain on behalf of the services, for one network and, as a rule, one account.
 * What a chain doesn't offer throws `NotImplemented`.
 */
export interface ChainVault extends Facts, Transactions, ChainData {
  /** Of the account's or the wallet's kind. */
  readonly keyring: ChainKeyring
  /** The vault left the factory's cache. Who still holds it may go on using it. */
  destroy(): Promise<void>
}
