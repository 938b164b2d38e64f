import { useIntl } from 'react-intl'
import { Page, Spinner, Stack, YStack } from '@components/index'
import { PageLoadFailure } from '@kit/components/LazyLoadPage/PageLoadFailure'
import { useNotificationPermission } from '@kit/hooks/notifications/useNotificationPermission'
import { useNotificationSettings } from '@kit/hooks/notifications/useNotificationSettings'
import { ENotificationPermission } from '@shared/enums/notification'
import { ETranslations } from '@shared/locale/ETranslations'
import { NotificationPermissionNotice } from '../notifications/NotificationPermissionNotice'
import { NotificationsHelpCenterInstruction } from '../notifications/NotificationsHelpCenterInstruction'
import { NotificationsTestButton } from '../notifications/NotificationsTestButton'
import { NotificationSwitches } from '../notifications/NotificationSwitches'

/** What the user wants to hear of, and whether the device shows it. */
export default function SettingNotifications() {
  const { formatMessage } = useIntl()
  const { permission, ask } = useNotificationPermission()
  const { result, isLoading, run } = useNotificationSettings()
  const renderLoading = () =>
    isLoading === false ? (
      <PageLoadFailure onRetry={run} />
    ) : (
      <Stack flex={1} alignItems="center" justifyContent="center">
        <Spinner size="large" />
      </Stack>
    )
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.notifications_title })} />
      <Page.Body py="$2">
        {permission && <NotificationPermissionNotice permission={permission} onAsk={ask} />}
        {result ? <NotificationSwitches {...result} /> : renderLoading()}
        {permission?.permission === ENotificationPermission.granted && (
          <YStack gap="$3" px="$5" py="$4">
            <NotificationsTestButton />
            <NotificationsHelpCenterInstruction />
          </YStack>
        )}
      </Page.Body>
    </Page>
  )
}
