import { useIntl } from 'react-intl'
import { Button, Icon, SizableText, XStack, YStack } from '@components/index'
import { useIsStorageLasting } from '@kit/hooks/useIsStorageLasting'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { platform } from '@platform/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { WalletBackupActions } from './WalletBackupActions'

/** Stands in the place of sending and receiving until the phrase is written down. */
export function NotBackedUpEmpty() {
  const intl = useIntl()
  const { wallet } = useActiveAccount({ num: 0 }).activeAccount
  const isLasting = useIsStorageLasting()
  const danger = platform.lastingStorage.needsWeeklyVisits
    ? ETranslations.wallet_backup_week_reminder
    : ETranslations.wallet_backup_storage_reminder
  return (
    <YStack gap="$4" p="$4" borderRadius="$4" bg="$bgSubdued" testID="wallet-not-backed-up">
      <XStack gap="$3">
        <Icon name="ShieldKeyholeOutline" size="$6" color="$iconCaution" flexShrink={0} />
        <YStack flex={1} gap="$1">
          <SizableText role="heading" aria-level={2} size="$headingMd" color="$text">
            {intl.formatMessage({ id: ETranslations.wallet_backup_prompt })}
          </SizableText>
          <SizableText size="$bodyMd" color="$textSubdued">
            {intl.formatMessage({ id: ETranslations.wallet_backup_to_pay })}
          </SizableText>
          {isLasting === false && (
            <SizableText size="$bodyMd" color="$textSubdued">
              {intl.formatMessage({ id: danger })}
            </SizableText>
          )}
        </YStack>
      </XStack>
      <WalletBackupActions wallet={wallet}>
        <Button variant="primary" size="large">
          {intl.formatMessage({ id: ETranslations.global_backup })}
        </Button>
      </WalletBackupActions>
    </YStack>
  )
}
