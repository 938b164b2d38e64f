import { useIntl } from 'react-intl'
import { Icon, SizableText, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

const permissions = [
  ETranslations.dapp_connect_view_your_balance_and_activity,
  ETranslations.dapp_connect_send_approval_requests,
]

/** What a connected site can do. */
export function DAppRequestedPermissionContent() {
  const { formatMessage } = useIntl()
  return (
    <YStack gap="$2">
      <SizableText size="$headingMd">
        {formatMessage({ id: ETranslations.dapp_connect_requested_permissions })}
      </SizableText>
      <YStack gap="$2.5" p="$3" borderWidth={1} borderColor="$borderSubdued" borderRadius="$3">
        {permissions.map((id) => (
          <XStack key={id} gap="$3" alignItems="flex-start">
            <Icon name="CheckLargeOutline" size="$5" color="$iconSubdued" />
            <SizableText size="$bodyMd" flex={1}>
              {formatMessage({ id })}
            </SizableText>
          </XStack>
        ))}
      </YStack>
    </YStack>
  )
}
