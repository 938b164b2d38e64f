import type { SendTxResult } from '@shared/types/sendTxResult'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { DappPageParams } from '../DappPageParams'
import type { TokenSelectorParams } from './EAssetSelectorRoutes'
import type {
  EModalSignatureConfirmRoutes,
  ModalSignatureConfirmParamList,
  ReplaceTxParams,
  TxConfirmParams,
} from './EModalSignatureConfirmRoutes'
import type { DeriveTypesAddressParams } from './EModalWalletAddressRoutes'

export enum EModalSendRoutes {
  SendDataInput = 'SendDataInput',
  SendConfirmFromDApp = 'SendConfirmFromDApp',
  SendConfirmFromSwap = 'SendConfirmFromSwap',
  SendConfirm = 'SendConfirm',
  SendFeedback = 'SendFeedback',
  SendReplaceTx = 'SendReplaceTx',
  SendSelectToken = 'SendSelectToken',
  SendSelectDeriveAddress = 'SendSelectDeriveAddress',
}

export type SendDataInputParams = {
  accountId: string
  networkId: string
  isAllNetworks?: boolean
  activeAccountId?: string
  activeNetworkId?: string
  disableAddressTypeSelector?: boolean
  showAddressTypeSelectorWhenDisabled?: boolean
  /** Filled in for the user, as from a payment code. */
  address?: string
  /** The address comes from an order that the user reviewed. */
  isOrdered?: boolean
  amount?: string
  /** What the recipient needs with this payment, in the field that the network has for it. */
  memo?: string
  onSuccess?: (results: SendTxResult[]) => void
  onFail?: (error: Error) => void
  onCancel?: () => void
} & (
  | { isNFT?: false; token: TokenInfo }
  | { isNFT: true; nft: { collectionAddress: string; itemId: string } }
)

/** Sending goes on in the same stack: it holds the confirmation and the LNURL pages, too. */
export type ModalSendParamList = {
  [EModalSendRoutes.SendDataInput]: SendDataInputParams
  [EModalSendRoutes.SendConfirmFromDApp]: DappPageParams
  [EModalSendRoutes.SendConfirmFromSwap]: TxConfirmParams
  [EModalSendRoutes.SendConfirm]: TxConfirmParams
  [EModalSendRoutes.SendFeedback]: undefined
  [EModalSendRoutes.SendReplaceTx]: ReplaceTxParams
  [EModalSendRoutes.SendSelectToken]: TokenSelectorParams
  [EModalSendRoutes.SendSelectDeriveAddress]: DeriveTypesAddressParams
} & Pick<
  ModalSignatureConfirmParamList,
  | EModalSignatureConfirmRoutes.TxConfirm
  | EModalSignatureConfirmRoutes.LnurlPayRequest
  | EModalSignatureConfirmRoutes.LnurlWithdraw
  | EModalSignatureConfirmRoutes.LnurlAuth
>
