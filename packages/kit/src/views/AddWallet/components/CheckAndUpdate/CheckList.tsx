/*
 * Draws one row for each entry of deviceChecks, in the same order as the results, so a row finds
 * its result by index. Results fill up from the front, which makes their number the index of the
 * check that is under way. CheckMark turns a result, or the lack of one, into a mark.
 */
import { useIntl } from 'react-intl'
import { EStepItemStatus, Icon, SizableText, Stack, XStack, YStack } from '@components/index'
import { StepMark } from '@kit/components/StepMark/StepMark'
import { ETranslations } from '@shared/locale/ETranslations'
import { deviceChecks, type CheckResult } from './deviceChecks'

const { Done, Failed, Inactive, Loading } = EStepItemStatus

function CheckMark({ result, isRunning }: { result?: CheckResult; isRunning: boolean }) {
  const { formatMessage } = useIntl()
  if (result?.status === 'passed') {
    return (
      <Stack role="img" aria-label={formatMessage({ id: ETranslations.global_success })}>
        <StepMark status={Done} />
      </Stack>
    )
  }
  if (result?.status === 'warning') {
    return (
      <Stack width="$6" height="$6" flexShrink={0} alignItems="center" justifyContent="center">
        <Icon name="ErrorOutline" size="$6" color="$iconCaution" />
      </Stack>
    )
  }
  // Passed and warning have returned above, so what is left here is failed.
  if (result) return <StepMark status={Failed} />
  return <StepMark status={isRunning ? Loading : Inactive} />
}

/** What is checked of a device, and what came out. */
export function CheckList({ results, isRunning }: { results: readonly CheckResult[]; isRunning: boolean }) {
  const { formatMessage } = useIntl()
  return (
    <YStack role="list" aria-live="polite" gap="$5">
      {deviceChecks.map(({ title }, index) => {
        // Undefined for a check that has no result yet. With one result during a run, row 0 shows
        // that result, row 1 is loading and row 2 is inactive. Once the run has stopped, no row is
        // loading.
        const result = results.at(index)
        return (
          <XStack key={title} role="listitem" aria-atomic gap="$3">
            <CheckMark result={result} isRunning={isRunning && index === results.length} />
            <YStack flex={1} gap="$1">
              <SizableText size="$bodyLgMedium">{formatMessage({ id: title })}</SizableText>
              {result?.message && (
                <SizableText color={result.status === 'failed' ? '$textCritical' : '$textSubdued'}>
                  {result.message}
                </SizableText>
              )}
            </YStack>
          </XStack>
        )
      })}
    </YStack>
  )
}
