/*
 * Lists the pages that confirm transactions and messages. TxConfirm and TxConfirmFromSwap open the
 * same component, so in this table only the route name tells them apart.
 */
import { EModalSignatureConfirmRoutes, type ModalSignatureConfirmParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

export const ModalSignatureConfirmStack: PageTable<ModalSignatureConfirmParamList> = [
  { name: EModalSignatureConfirmRoutes.TxConfirm, component: pages.SignatureConfirm.TxConfirm },
  { name: EModalSignatureConfirmRoutes.TxConfirmFromSwap, component: pages.SignatureConfirm.TxConfirm },
  { name: EModalSignatureConfirmRoutes.MessageConfirm, component: pages.SignatureConfirm.MessageConfirm },
]
