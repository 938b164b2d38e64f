/*
 * Shows a spinner while loading, then an alert with a retry if there is an error message, and
 * nothing once loading has succeeded.
 */
import { Spinner } from '@components/index'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'

export function LoadingStateView({
  isLoading,
  errorMessage,
  onRetry,
}: {
  isLoading: boolean
  errorMessage?: string
  onRetry: () => void
}) {
  if (isLoading) return <Spinner mt="$16" alignSelf="center" />
  if (!errorMessage) return null
  return <RetryAlert type="critical" icon="ErrorOutline" title={errorMessage} onRetry={onRetry} />
}
