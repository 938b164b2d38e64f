/*
 * Shows the confirmation of a transaction, built from the parameters of the route. The same params
 * go to the request scope and to the confirmation inside it, while the actions get no props and
 * depend on these two around them.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { withHistoryListProvider } from '@kit/states/jotai/contexts/historyList'
import { RequestScope } from '@kit/views/SignatureConfirm/confirm/RequestScope'
import { TxConfirmation } from '@kit/views/SignatureConfirm/confirm/TxConfirmation'
import type { EModalSendRoutes, ModalSendParamList } from '@shared/routes'
import { TxActionsContainer } from '../sendConfirm/TxActionsContainer'

function SendConfirmContainer() {
  const { params } = useAppRoute<ModalSendParamList, EModalSendRoutes.SendConfirm>()
  return (
    <RequestScope request={params}>
      <TxConfirmation request={params}>
        <TxActionsContainer />
      </TxConfirmation>
    </RequestScope>
  )
}

/**
 * Wrapped on the outside, so the request scope, too, renders below the history list's provider.
 */
export default withHistoryListProvider(SendConfirmContainer)
