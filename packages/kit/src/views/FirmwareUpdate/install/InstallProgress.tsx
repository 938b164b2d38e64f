/*
 * Shows the title and description of the current stage above a progress bar. `useInstallProgress`
 * gives a percentage within one step, which is then squeezed into that step's share of the whole
 * bar.
 */
import { useIntl } from 'react-intl'
import { Progress, SizableText, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { calculateProgressInRange } from './installStages'
import { useInstallProgress } from './useInstallProgress'

/** What the update does now. Each step has its stretch of the progress. */
export function InstallProgress({ index, count }: { index: number; count: number }) {
  const { formatMessage } = useIntl()
  const { stage, progress } = useInstallProgress()
  // With two steps, the first fills 0 to 50 and the second 50 to 100. A progress of 40 in the
  // second gives 50 + 40 * 50 / 100 = 70.
  const value = calculateProgressInRange({
    startAt: (index * 100) / count,
    maxAt: ((index + 1) * 100) / count,
    currentProgress: progress,
  })
  // The step counter appears only if there are several steps. It stays outside the live region,
  // which reads out a new stage.
  return (
    <YStack gap="$4">
      <YStack gap="$1">
        {count > 1 && (
          <SizableText size="$bodyMd" color="$textSubdued">
            {formatMessage({ id: ETranslations.global_step_str }, { step: `${index + 1}/${count}` })}
          </SizableText>
        )}
        <YStack aria-live="polite" gap="$1">
          <SizableText role="heading" aria-level={2} size="$headingXl">
            {formatMessage({ id: stage.title })}
          </SizableText>
          {stage.description && (
            <SizableText color="$textSubdued">{formatMessage({ id: stage.description })}</SizableText>
          )}
        </YStack>
      </YStack>
      <Progress size="medium" indicatorColor="$iconSuccess" value={value} />
    </YStack>
  )
}
