import { useIntl } from 'react-intl'
import { SizableText, YStack } from '@components/index'
import { SwapStepList } from '@kit/components/SwapStepList/SwapStepList'
import type { SwapStep } from '@kit/states/jotai/contexts/swap'
import { ESwapStepStatus } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReviewProgress } from './readReviewProgress'

const { PENDING, SUCCESS } = ESwapStepStatus

type ReviewStepsProps = { steps: SwapStep[]; progress: ReviewProgress; isLimit: boolean }

/** How far the order has come, and where to follow it from then on. */
export function ReviewSteps({ steps, progress: { hasBegun, isSent }, isLimit }: ReviewStepsProps) {
  const { formatMessage } = useIntl()
  const last = steps.at(-1)
  // A limit order may wait for days: what there was to do is done.
  const isPlaced = isLimit && isSent && last?.status === PENDING
  const shownSteps = isPlaced ? [...steps.slice(0, -1), { ...last, status: SUCCESS }] : steps
  return (
    <>
      {(hasBegun || steps.length > 1) && <SwapStepList steps={shownSteps} />}
      {/* A region that comes with its text isn't heard. */}
      <YStack display="contents" aria-live="polite">
        {isSent && last?.status === PENDING && (
          <SizableText size="$bodyMd" color="$textSubdued">
            {formatMessage({
              id: isLimit ? ETranslations.swap_review_order_open : ETranslations.swap_review_sent,
            })}
          </SizableText>
        )}
      </YStack>
    </>
  )
}
