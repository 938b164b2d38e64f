/*
 * Fills the space it gets with a centred spinner and a line of text, and has the role "status" so
 * that screen readers can announce the wait.
 */
import { useIntl } from 'react-intl'
import { SizableText, Spinner, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export function FirmwareCheckingLoading() {
  const { formatMessage } = useIntl()
  return (
    <YStack flex={1} role="status" alignItems="center" justifyContent="center" gap="$5" pb="$16">
      <Spinner size="large" />
      <SizableText size="$headingXl" textAlign="center">
        {formatMessage({ id: ETranslations.update_checking_for_updates })}
      </SizableText>
    </YStack>
  )
}
