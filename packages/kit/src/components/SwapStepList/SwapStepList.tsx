/*
 * Draws a swap's steps from top to bottom, each with a mark, a title and at most one line of text
 * beneath. An error message takes the place of the subtitle and turns that line critical; the
 * action made from errorDetails appears only along with such a message. Rows are keyed by their
 * position.
 */
import { EStepItemStatus, SizableText, XStack, YStack } from '@components/index'
import { StepMark } from '@kit/components/StepMark/StepMark'
import { getErrorAction } from '@kit/provider/Container/getErrorAction'
import type { SwapStep } from '@kit/states/jotai/contexts/swap'
import { ESwapStepStatus } from '@shared/enums/swap'

/**
 * Translates the swap's statuses into those StepMark knows. The Record type demands an entry for
 * each status, so a new one in the enum won't compile until it has a mark here.
 */
const marks: Record<ESwapStepStatus, EStepItemStatus> = {
  [ESwapStepStatus.READY]: EStepItemStatus.Inactive,
  [ESwapStepStatus.PENDING]: EStepItemStatus.Loading,
  [ESwapStepStatus.SUCCESS]: EStepItemStatus.Done,
  [ESwapStepStatus.FAILED]: EStepItemStatus.Failed,
}

/** How far the order has come, and why it stopped. */
export const SwapStepList = ({ steps }: { steps: readonly SwapStep[] }) => (
  <YStack gap="$2" role="list" aria-live="polite">
    {steps.map(({ status, stepTitle, stepSubTitle, errorMessage, errorDetails }, index) => (
      <XStack key={index} role="listitem" gap="$2" alignItems="flex-start">
        <StepMark status={marks[status]} />
        <YStack flex={1} minWidth={0} pt="$0.5">
          <SizableText size="$bodyMdMedium">{stepTitle}</SizableText>
          {(errorMessage ?? stepSubTitle) && (
            <SizableText size="$bodySm" color={errorMessage ? '$textCritical' : '$textSubdued'}>
              {errorMessage ?? stepSubTitle}
            </SizableText>
          )}
          {errorMessage && errorDetails && <XStack pt="$2">{getErrorAction(errorDetails)}</XStack>}
        </YStack>
      </XStack>
    ))}
  </YStack>
)
