import { useIntl } from 'react-intl'
import { SizableText, YStack } from '@components/index'
import type { SimulatedEmail } from '@platform/ports/loginProvider'
import { ETranslations } from '@shared/locale/ETranslations'

/** Stands in for the user's mailbox where nothing is mailed. */
export const SimulatedEmailView = ({ to, code }: SimulatedEmail) => (
  <YStack px="$4" py="$3" gap="$0.5" borderRadius="$3" bg="$bgSubdued">
    <SizableText size="$bodyMd" color="$textSubdued">
      {useIntl().formatMessage({ id: ETranslations.vudad_simulated_email }, { email: to })}
    </SizableText>
    <SizableText size="$headingLg" fontVariant="tabular-nums" userSelect="text" testID="simulated-email-code">
      {code}
    </SizableText>
  </YStack>
)
