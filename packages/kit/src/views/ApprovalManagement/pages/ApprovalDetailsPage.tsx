/*
 * Feeds the parameters of the details route to ApprovalDetails as its props. The default export
 * wraps the page in the approval list provider, so the view renders inside it.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { withApprovalListProvider } from '@kit/states/jotai/contexts/approvalList'
import type { EModalApprovalManagementRoutes, ModalApprovalManagementParamList } from '@shared/routes'
import { ApprovalDetails } from '../approvalDetails/ApprovalDetails'

function ApprovalDetailsPage() {
  const { params } = useAppRoute<
    ModalApprovalManagementParamList,
    EModalApprovalManagementRoutes.ApprovalDetails
  >()
  return <ApprovalDetails {...params} />
}

export default withApprovalListProvider(ApprovalDetailsPage)
