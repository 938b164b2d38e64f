/*
 * Renders RevokeSuggestion from the route's parameters. The provider around the exported page is
 * needed, because the view takes its selection from the approval list store through
 * useSelectedApprovals.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { withApprovalListProvider } from '@kit/states/jotai/contexts/approvalList'
import type { EModalApprovalManagementRoutes, ModalApprovalManagementParamList } from '@shared/routes'
import { RevokeSuggestion } from '../revokeSuggestion/RevokeSuggestion'

function RevokeSuggestionPage() {
  const { params } = useAppRoute<
    ModalApprovalManagementParamList,
    EModalApprovalManagementRoutes.RevokeSuggestion
  >()
  return <RevokeSuggestion {...params} />
}

export default withApprovalListProvider(RevokeSuggestionPage)
