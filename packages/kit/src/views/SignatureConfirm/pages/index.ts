import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalSignatureConfirmRoutes, type ModalSignatureConfirmParamList } from '@shared/routes'

export const signatureConfirmPages = {
  [EModalSignatureConfirmRoutes.TxConfirm]: page(() => import('./TxConfirm')),
  [EModalSignatureConfirmRoutes.TxConfirmFromSwap]: page(() => import('./TxConfirm')),
  [EModalSignatureConfirmRoutes.MessageConfirm]: page(() => import('./MessageConfirm')),
} satisfies PageTable<ModalSignatureConfirmParamList>
