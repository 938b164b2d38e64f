/*
 * Maps routes of the signature modal to their pages. Each page's import sits in a function, so its
 * module is loaded when that function is called and not with this table.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalSignatureConfirmRoutes, type ModalSignatureConfirmParamList } from '@shared/routes'

/**
 * The swap route shares TxConfirm with the plain one, so a change to that page affects both.
 * `satisfies` checks the table without widening its type.
 */
export const signatureConfirmPages = {
  [EModalSignatureConfirmRoutes.TxConfirm]: page(() => import('./TxConfirm')),
  [EModalSignatureConfirmRoutes.TxConfirmFromSwap]: page(() => import('./TxConfirm')),
  [EModalSignatureConfirmRoutes.MessageConfirm]: page(() => import('./MessageConfirm')),
  [EModalSignatureConfirmRoutes.TxConfirmFromDApp]: page(() => import('./TxConfirmFromDApp')),
  [EModalSignatureConfirmRoutes.MessageConfirmFromDApp]: page(() => import('./MessageConfirmFromDApp')),
  [EModalSignatureConfirmRoutes.LnurlPayRequest]: page(() => import('./LnurlPayRequest')),
  [EModalSignatureConfirmRoutes.LnurlWithdraw]: page(() => import('./LnurlWithdraw')),
  [EModalSignatureConfirmRoutes.LnurlAuth]: page(() => import('./LnurlAuth')),
  [EModalSignatureConfirmRoutes.WeblnSendPayment]: page(() => import('./WeblnSendPayment')),
} satisfies PageTable<ModalSignatureConfirmParamList>
