/*
 * Shows a transaction from the send route for confirming, with TxActionsContainer as the content.
 * Scope and confirmation share one params object.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { withHistoryListProvider } from '@kit/states/jotai/contexts/historyList'
import type { EModalSendRoutes, ModalSendParamList } from '@shared/routes'
import { RequestScope } from '../confirm/RequestScope'
import { TxActionsContainer } from '../confirm/TxActionsContainer'
import { TxConfirmation } from '../confirm/TxConfirmation'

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
 * Wrapped at the export, so the container and what it renders sit below the provider.
 */
export default withHistoryListProvider(SendConfirmContainer)
