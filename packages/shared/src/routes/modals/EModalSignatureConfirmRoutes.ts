/*
 * Types the pages on which a transaction or a message is confirmed, whether the request starts in
 * the app, in a swap or at a dapp. In-app callers pass the full data and optional callbacks,
 * through which the result returns to them; the dapp pages take `DappPageParams` instead. The send
 * stack reuses several of these types and picks four of the pages, so a change here reaches that
 * stack as well. The two files import each other, which is harmless at run time because both
 * imports are types only.
 */
import type { EReplaceTxType } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { LnurlDetails } from '@shared/types/lnurlDetails'
import type { SendTxResult } from '@shared/types/sendTxResult'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { DappPageParams } from '../DappPageParams'
import type { AggregateTokenSelectorParams, TokenSelectorParams } from './EAssetSelectorRoutes'
import type { SendDataInputParams } from './EModalSendRoutes'
import type { DeriveTypesAddressParams } from './EModalWalletAddressRoutes'

export enum EModalSignatureConfirmRoutes {
  TxDataInput = 'TxDataInput',
  TxConfirm = 'TxConfirm',
  MessageConfirm = 'MessageConfirm',
  TxConfirmFromDApp = 'TxConfirmFromDApp',
  MessageConfirmFromDApp = 'MessageConfirmFromDApp',
  TxConfirmFromSwap = 'TxConfirmFromSwap',
  TxReplace = 'TxReplace',
  TxSelectToken = 'TxSelectToken',
  TxSelectAggregateToken = 'TxSelectAggregateToken',
  TxSelectDeriveAddress = 'TxSelectDeriveAddress',
  LnurlPayRequest = 'LnurlPayRequest',
  LnurlWithdraw = 'LnurlWithdraw',
  LnurlAuth = 'LnurlAuth',
  WeblnSendPayment = 'WeblnSendPayment',
}

/**
 * Callers may leave out any of the three, so a page has to check each before calling it. Being
 * functions, they don't survive when navigation state is serialized.
 */
type Outcome<Result> = {
  onSuccess?: (result: Result) => void
  onFail?: (error: Error) => void
  onCancel?: () => void
}

export type TxConfirmParams = Outcome<SendTxResult[]> & {
  accountId: string
  networkId: string
  /** In the order in which they are signed. */
  unsignedTxs: UnsignedTx[]
  transferPayload?: TransferPayload
  /**
   * The flag doesn't change the callback type: `onSuccess` is still declared to get
   * `SendTxResult[]`.
   */
  signOnly?: boolean
  /** Keep the fee that the transaction came with. */
  useFeeInTx?: boolean
  feeInfoEditable?: boolean
  /** What the user must know before agreeing. */
  warnings?: string[]
  /** The site that asks for them. */
  sourceInfo?: DappSourceInfo
}

/** `onSuccess` gets the signature. */
export type MessageConfirmParams = Outcome<string> & {
  accountId: string
  networkId: string
  unsignedMessage: UnsignedMessage
  walletInternalSign?: boolean
  /** What the user must know before agreeing. */
  warnings?: string[]
  swapInfo?: SwapTxInfo
  sourceInfo?: DappSourceInfo
  skipBackupCheck?: boolean
}

/** A pending transaction gives way to one with the same nonce and a higher fee. */
export type ReplaceTxParams = {
  accountId: string
  networkId: string
  historyTx: AccountHistoryTx
  replaceType: EReplaceTxType
  /**
   * Typed for EVM, unlike the `UnsignedTx` list of an ordinary confirmation.
   */
  replaceEncodedTx: EvmEncodedTx
  /**
   * `Outcome` isn't used here, so these params offer no callback for failure or cancelling.
   */
  onSuccess?: (results: SendTxResult[]) => void
}

export type LnurlAuthParams = {
  /**
   * The literal type rules out `false`: the field is a fixed mark of params that come from
   * sending, as opposed to the `DappPageParams` that the same pages accept.
   */
  isSendFlow: true
  networkId: string
  accountId: string
  lnurlDetails: LnurlDetails
}
export type LnurlWithdrawParams = LnurlAuthParams & Outcome<SendTxResult[]>
/**
 * The three types build on each other: auth has no callbacks, withdraw adds them, and pay also
 * adds the transfers.
 */
export type LnurlPayParams = LnurlWithdrawParams & { transfersInfo: TransferInfo[] }

/** The LNURL pages open from sending, or for a dapp. */
export type ModalSignatureConfirmParamList = {
  [EModalSignatureConfirmRoutes.TxDataInput]: SendDataInputParams
  [EModalSignatureConfirmRoutes.TxConfirm]: TxConfirmParams
  [EModalSignatureConfirmRoutes.MessageConfirm]: MessageConfirmParams
  [EModalSignatureConfirmRoutes.TxConfirmFromDApp]: DappPageParams
  [EModalSignatureConfirmRoutes.MessageConfirmFromDApp]: DappPageParams
  [EModalSignatureConfirmRoutes.TxConfirmFromSwap]: TxConfirmParams
  [EModalSignatureConfirmRoutes.TxReplace]: ReplaceTxParams
  [EModalSignatureConfirmRoutes.TxSelectToken]: TokenSelectorParams
  [EModalSignatureConfirmRoutes.TxSelectAggregateToken]: AggregateTokenSelectorParams
  [EModalSignatureConfirmRoutes.TxSelectDeriveAddress]: DeriveTypesAddressParams
  /**
   * For the LNURL pages the params are a union, so they must find out which side they got before
   * reading `lnurlDetails` or a callback.
   */
  [EModalSignatureConfirmRoutes.LnurlPayRequest]: LnurlPayParams | DappPageParams
  [EModalSignatureConfirmRoutes.LnurlWithdraw]: LnurlWithdrawParams | DappPageParams
  [EModalSignatureConfirmRoutes.LnurlAuth]: LnurlAuthParams | DappPageParams
  [EModalSignatureConfirmRoutes.WeblnSendPayment]: DappPageParams
}
