import { useIntl } from 'react-intl'
import { SizableText, Stack, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

const steps = [
  ETranslations.transfer_qr_step1,
  ETranslations.transfer_qr_step2,
  ETranslations.transfer_qr_step3,
]

/** What to do on the other device. */
export function VudadTransferHomeSteps() {
  const { formatMessage } = useIntl()
  return (
    <YStack role="list" gap="$3">
      {steps.map((id, index) => (
        <XStack key={id} role="listitem" gap="$3">
          <Stack
            width="$6"
            height="$6"
            flexShrink={0}
            alignItems="center"
            justifyContent="center"
            borderRadius="$full"
            bg="$bgStrong"
          >
            <SizableText size="$bodySmMedium">{index + 1}</SizableText>
          </Stack>
          <SizableText size="$bodyLg" flex={1}>
            {formatMessage({ id })}
          </SizableText>
        </XStack>
      ))}
    </YStack>
  )
}
