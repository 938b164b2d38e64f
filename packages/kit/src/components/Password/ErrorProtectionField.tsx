import { useIntl } from 'react-intl'
import { Form, SizableText, Switch, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Offers waits and the erasure after wrong entries where the passcode is chosen. They are in effect once that is. */
export function ErrorProtectionField() {
  const { formatMessage } = useIntl()
  const title = formatMessage({ id: ETranslations.settings_protection_erase })
  return (
    <XStack gap="$3" alignItems="center">
      <YStack flex={1} gap="$0.5">
        <SizableText size="$bodyMdMedium">{title}</SizableText>
        <SizableText size="$bodySm" color="$textSubdued">
          {formatMessage({ id: ETranslations.settings_protection_erase_desc })}
        </SizableText>
      </YStack>
      <Form.Field name="enablePasswordErrorProtection">
        <Switch size="small" aria-label={title} />
      </Form.Field>
    </XStack>
  )
}
