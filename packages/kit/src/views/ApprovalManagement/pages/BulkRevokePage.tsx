/*
 * Passes what the bulk revoke route was opened with, such as the unsigned transactions, on to
 * BulkRevoke, and exports the page wrapped in the approval list provider.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { withApprovalListProvider } from '@kit/states/jotai/contexts/approvalList'
import type { EModalApprovalManagementRoutes, ModalApprovalManagementParamList } from '@shared/routes'
import { BulkRevoke } from '../bulkRevoke/BulkRevoke'

function BulkRevokePage() {
  const { params } = useAppRoute<
    ModalApprovalManagementParamList,
    EModalApprovalManagementRoutes.BulkRevoke
  >()
  return <BulkRevoke {...params} />
}

export default withApprovalListProvider(BulkRevokePage)
