import { useState, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { useFocusedTab, useTabNameContext, type EmptyProps } from '@components/index'
import { useAskAgain } from '@kit/hooks/useAskAgain'
import { useIsLate } from '@kit/hooks/useIsLate'
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { ETranslations } from '@shared/locale/ETranslations'
import { EmptyUnanswered } from '../Empty/EmptyUnanswered'

type UntilAnsweredProps = Omit<EmptyProps, 'icon' | 'button' | 'buttonProps'> & {
  /** Asks once more, and nothing else: it also happens by itself. */
  onRetry: () => unknown
  /** With the answer its children stay where they are. */
  isAnswered?: boolean
  /** Until then the skeleton of what is to come. */
  children: ReactNode
}

/** Holds the place of an answer. After some seconds of silence it says so: nobody looks at grey bars for half a minute. */
export function UntilAnswered({ onRetry, isAnswered = false, children, ...props }: UntilAnsweredProps) {
  const { formatMessage } = useIntl()
  const [attempt, setAttempt] = useState(0)
  // Pages of tabs ask once somebody sees them.
  const isShown = useFocusedTab() === useTabNameContext()
  const isLate = useIsLate(isShown && !isAnswered, ANSWER_PATIENCE_MS, attempt)
  const retry = () => {
    setAttempt(attempt + 1)
    return onRetry()
  }
  useAskAgain(retry, isAnswered ? 'there' : 'awaited')
  if (!isLate) return children
  return (
    <EmptyUnanswered
      description={formatMessage({ id: ETranslations.global_no_answer_yet })}
      onPressRetry={retry}
      {...props}
    />
  )
}
