/*
 * Ties each route of the approval management modal to its page. The modal's own pages are given as
 * import functions, so a module loads when its function is called, while TxConfirm reuses the
 * entry of the signature confirmation table.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { signatureConfirmPages } from '@kit/views/SignatureConfirm/pages'
import {
  EModalApprovalManagementRoutes,
  EModalSignatureConfirmRoutes,
  type ModalApprovalManagementParamList,
} from '@shared/routes'

export const approvalManagementPages = {
  [EModalApprovalManagementRoutes.ApprovalDetails]: page(() => import('./ApprovalDetailsPage')),
  [EModalApprovalManagementRoutes.RevokeSuggestion]: page(() => import('./RevokeSuggestionPage')),
  [EModalApprovalManagementRoutes.ApprovalList]: page(() => import('./ApprovalListPage')),
  [EModalApprovalManagementRoutes.BulkRevoke]: page(() => import('./BulkRevokePage')),
  [EModalApprovalManagementRoutes.TxConfirm]: signatureConfirmPages[EModalSignatureConfirmRoutes.TxConfirm],
} satisfies PageTable<ModalApprovalManagementParamList>
