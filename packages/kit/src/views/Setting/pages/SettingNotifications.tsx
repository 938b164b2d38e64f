/*
 * Joins the device's notification permission with the user's own notification switches on one
 * page. The two come from separate hooks and load independently, so either part can appear first.
 * The permission decides on the notice and the test area, the settings on the switches.
 */
import { useIntl } from 'react-intl'
import { Page, YStack } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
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
  // A result stays on screen even while loading again; the loading view, which also offers the
  // retry, is used only without one.
  const { result, isLoading, run } = useNotificationSettings()
  // The notice waits until the permission is known. The test button and its help need it granted,
  // as a test could show nothing otherwise.
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.notifications_title })} />
      <Page.Body py="$2">
        {permission && <NotificationPermissionNotice permission={permission} onAsk={ask} />}
        {result ? <NotificationSwitches {...result} /> : <PageLoading isLoading={isLoading} onRetry={run} />}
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
