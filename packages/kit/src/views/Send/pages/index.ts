/*
 * Maps the routes of the send modal to their pages. An import sits in a function, so the module is
 * loaded only once that function is called.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { signatureConfirmPages } from '@kit/views/SignatureConfirm/pages'
import { EModalSendRoutes, EModalSignatureConfirmRoutes, type ModalSendParamList } from '@shared/routes'

/**
 * These routes belong to another enum but can be opened within this modal as well. Their entries
 * are taken over from the other table, so both lead to the same pages.
 */
const { TxConfirm, LnurlPayRequest, LnurlWithdraw, LnurlAuth } = EModalSignatureConfirmRoutes

export const sendPages = {
  [EModalSendRoutes.SendDataInput]: page(() => import('./SendDataInputContainerWithProvider')),
  [EModalSendRoutes.SendConfirm]: page(
    () => import('@kit/views/SignatureConfirm/pages/SendConfirmContainerWithProvider'),
  ),
  [EModalSendRoutes.SendReplaceTx]: page(() => import('./SendReplaceTxContainer')),
  [EModalSendRoutes.SendSelectToken]: page(() => import('@kit/views/SelectToken/pages/TokenSelectorModal')),
  [EModalSendRoutes.SendSelectDeriveAddress]: page(
    () => import('@kit/views/WalletAddress/pages/DeriveTypesAddressPage'),
  ),
  [TxConfirm]: signatureConfirmPages[TxConfirm],
  [LnurlPayRequest]: signatureConfirmPages[LnurlPayRequest],
  [LnurlWithdraw]: signatureConfirmPages[LnurlWithdraw],
  [LnurlAuth]: signatureConfirmPages[LnurlAuth],
} satisfies PageTable<ModalSendParamList>
