/*
 * Turns a finished diagnosis into a readable report. The flag for the critical checks picks the
 * title, the icon and its color, and decides whether suggested actions may appear. The list of
 * intermediate issues depends on its own length alone, so it can also show under a good result.
 */
import { useIntl } from 'react-intl'
import { Icon, SizableText, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { NetworkDoctorReport } from '@shared/types/networkDoctor'
import { useConnectivityLevelMap } from './useConnectivityLevelMap'

/** Says first what is wrong, then what to do, and last what only support wants to know. */
export function DiagnosisReport({ report }: { report: NetworkDoctorReport }) {
  const { formatMessage } = useIntl()
  const levels = useConnectivityLevelMap()
  // With this flag true, the actions stay hidden even if the report carries some.
  const { conclusion, allCriticalChecksPassed } = report.summary
  // The texts in the two lists serve as React keys, so within one list they have to differ from
  // each other.
  const { connectivityLevel, summary, suggestedActions, intermediateIssues } = conclusion
  const title = formatMessage({
    id: allCriticalChecksPassed
      ? ETranslations.global_network_doctor_all_checks_passed
      : ETranslations.global_network_doctor_issues_found,
  })
  // Shown above the actions only where it adds something to the title. For KELVRA_BLOCKED the map
  // uses the same translation as the title of a failed check, so the line is left out; for
  // COMPLETELY_DOWN the texts come from different translations and it can appear. With no
  // suggested actions the whole box is gone, and this line with it.
  const level = levels[connectivityLevel]
  return (
    <YStack gap="$8">
      <YStack role="status" alignItems="center" pt="$4">
        <Icon
          name={allCriticalChecksPassed ? 'CheckRadioSolid' : 'ErrorSolid'}
          size="$16"
          color={allCriticalChecksPassed ? '$iconSuccess' : '$iconCritical'}
          mb="$4"
        />
        <SizableText role="heading" size="$headingXl" textAlign="center" mb="$1">
          {title}
        </SizableText>
        <SizableText size="$bodyLg" color="$textSubdued" textAlign="center" textWrap="balance">
          {summary}
        </SizableText>
      </YStack>

      {!allCriticalChecksPassed && suggestedActions.length > 0 && (
        <YStack gap="$3">
          <SizableText role="heading" size="$headingMd">
            {formatMessage({ id: ETranslations.global_network_doctor_suggested_actions_title })}
          </SizableText>
          <YStack gap="$3" p="$4" borderWidth={1} borderColor="$borderSubdued" borderRadius="$3">
            {level !== title && <SizableText size="$bodyLgMedium">{level}</SizableText>}
            {suggestedActions.map((action, index) => (
              <SizableText key={action} size="$bodyLg" color="$textSubdued">
                {`${index + 1}. ${action}`}
              </SizableText>
            ))}
          </YStack>
        </YStack>
      )}

      {intermediateIssues.length > 0 && (
        <YStack gap="$1">
          <SizableText role="heading" size="$bodySmMedium" color="$textSubdued">
            {formatMessage({ id: ETranslations.global_network_doctor_debug_info_title })}
          </SizableText>
          {intermediateIssues.map((issue) => (
            <SizableText key={issue} size="$bodySm" color="$textSubdued">
              {`• ${issue}`}
            </SizableText>
          ))}
        </YStack>
      )}
    </YStack>
  )
}
