import { useIntl } from 'react-intl'
import { Button } from '@components/index'
import { useSwapActions } from '@kit/states/jotai/contexts/swap'
import { useSwapActionState } from '../hooks/useSwapActionState'

/** The form's one button: it leads on, or says what is missing. */
export function SwapActionsState({
  onReview,
  onRefresh,
}: {
  onReview: () => unknown
  onRefresh: () => void
}) {
  const { formatMessage } = useIntl()
  const actions = useSwapActions()
  const { label, action, isLoading } = useSwapActionState()
  const steps = { review: onReview, refresh: onRefresh, wrap: () => void actions.current.swapForWrapped() }
  return (
    <Button
      variant="primary"
      size="large"
      loading={isLoading}
      disabled={!action}
      onPress={action && steps[action]}
    >
      {formatMessage({ id: label.id }, label.values)}
    </Button>
  )
}
