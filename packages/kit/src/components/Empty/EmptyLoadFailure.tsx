import { useAskAgain } from '@kit/hooks/useAskAgain'
import { EmptyUnanswered, type EmptyUnansweredProps } from './EmptyUnanswered'

type EmptyLoadFailureProps = Omit<EmptyUnansweredProps, 'onPressRetry'> & {
  /** Asks again, and nothing else: it also happens by itself. */
  onRetry: () => unknown
}

/** For what the network hasn't answered. */
export function EmptyLoadFailure({ onRetry, ...props }: EmptyLoadFailureProps) {
  useAskAgain(onRetry, 'failed')
  return <EmptyUnanswered onPressRetry={onRetry} {...props} />
}
