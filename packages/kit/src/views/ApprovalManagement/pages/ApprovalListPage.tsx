/*
 * Turns the parameters of the list route into the props of ApprovalList. The view is rendered
 * below the approval list provider, which the default export puts around the page.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { withApprovalListProvider } from '@kit/states/jotai/contexts/approvalList'
import type { EModalApprovalManagementRoutes, ModalApprovalManagementParamList } from '@shared/routes'
import { ApprovalList } from '../approvalList/ApprovalList'

function ApprovalListPage() {
  const { params } = useAppRoute<
    ModalApprovalManagementParamList,
    EModalApprovalManagementRoutes.ApprovalList
  >()
  return <ApprovalList {...params} />
}

export default withApprovalListProvider(ApprovalListPage)
