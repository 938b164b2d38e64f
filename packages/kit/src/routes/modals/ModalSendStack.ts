/*
 * Lists the pages for entering, confirming and replacing a transaction, along with the selectors
 * they need.
 */
import { EModalSendRoutes, EModalSignatureConfirmRoutes, type ModalSendParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

/**
 * The token and address selectors are shared with the receive stack. The last row takes its name
 * from EModalSignatureConfirmRoutes, and ModalSignatureConfirmStack has the same TxConfirm row.
 */
export const ModalSendStack: PageTable<ModalSendParamList> = [
  { name: EModalSendRoutes.SendDataInput, component: pages.Send.SendDataInputContainerWithProvider },
  { name: EModalSendRoutes.SendConfirm, component: pages.Send.SendConfirmContainerWithProvider },
  { name: EModalSendRoutes.SendReplaceTx, component: pages.Send.SendReplaceTxContainer },
  { name: EModalSendRoutes.SendSelectToken, component: pages.AssetSelector.TokenSelectorModal },
  { name: EModalSendRoutes.SendSelectDeriveAddress, component: pages.WalletAddress.DeriveTypesAddressPage },
  { name: EModalSignatureConfirmRoutes.TxConfirm, component: pages.SignatureConfirm.TxConfirm },
]
