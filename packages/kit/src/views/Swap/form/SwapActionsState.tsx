import { useIntl } from 'react-intl'
import { Button } from '@components/index'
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
  const { label, action, isLoading } = useSwapActionState()
  return (
    <Button
      variant="primary"
      size="large"
      loading={isLoading}
      disabled={!action}
      onPress={action === 'refresh' ? onRefresh : onReview}
    >
      {formatMessage({ id: label.id }, label.values)}
    </Button>
  )
}
