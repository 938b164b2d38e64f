/*
 * Shows how far a running diagnosis has come: a large percentage, a bar, the current step, and a
 * note that the user may leave.
 */
import { useIntl } from 'react-intl'
import { Progress, SizableText, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { NetworkDoctorProgress } from '@shared/types/networkDoctor'

export function DiagnosisProgress({ progress }: { progress: NetworkDoctorProgress | null }) {
  const { formatMessage } = useIntl()
  // Before the first report `progress` is null, and the empty object stands in for it: the page
  // then shows 0% and, through the fallback below, the device step.
  const { percentage = 0, message } = progress ?? {}
  // Used twice, as the visible status text and as the bar's label for screen readers, so both tell
  // the same step.
  const step = message ?? formatMessage({ id: ETranslations.global_network_doctor_step_device })
  return (
    <YStack flex={1} justifyContent="center" alignItems="center" gap="$6" py="$10">
      <SizableText size="$heading5xl" fontVariant="tabular-nums">
        {`${percentage}%`}
      </SizableText>
      <Progress size="medium" value={percentage} aria-label={step} width="100%" maxWidth="$64" />
      <YStack gap="$1" maxWidth="$80">
        <SizableText role="status" size="$bodyLgMedium" textAlign="center">
          {step}
        </SizableText>
        <SizableText size="$bodyMd" color="$textSubdued" textAlign="center" textWrap="balance">
          {formatMessage({ id: ETranslations.global_network_doctor_can_leave })}
        </SizableText>
      </YStack>
    </YStack>
  )
}
