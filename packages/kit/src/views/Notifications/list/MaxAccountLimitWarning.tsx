/*
 * Warns above the notification list when the number of accounts with notifications enabled has
 * reached the limit, and leads to the page where they are managed. Closing it sets a module
 * variable, so the choice outlives this component.
 */
import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { useMaxAccountCount } from '@kit/hooks/notifications/useMaxAccountCount'
import { useNotificationSettings } from '@kit/hooks/notifications/useNotificationSettings'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, EModalSettingRoutes } from '@shared/routes'

/** Until the app starts anew. */
let isDismissed = false

/** Says that no more accounts can have their activity told. */
export function MaxAccountLimitWarning() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { result } = useNotificationSettings()
  const count = useMaxAccountCount()
  // Without settings there is nothing to compare yet. The hooks above have to stay ahead of this
  // return, as React needs them called in the same order on each render.
  if (isDismissed || !result) return null
  const { enabledAccountCount, serverSettings } = result
  const { pushEnabled, accountActivityPushEnabled } = serverSettings
  // With a limit of 10, 10 enabled accounts count as reached and 9 don't. Zero enabled accounts
  // never do, even if the limit is 0.
  const isReached = enabledAccountCount > 0 && enabledAccountCount >= count
  if (!pushEnabled || !accountActivityPushEnabled || !isReached) return null
  return (
    <Alert
      type="warning"
      mx="$5"
      my="$2"
      closable
      onClose={() => {
        isDismissed = true
      }}
      title={formatMessage({ id: ETranslations.notifications_account_reached_limit_alert_title }, { count })}
      description={formatMessage({ id: ETranslations.notifications_account_reached_limit_alert_desc })}
      action={{
        primary: formatMessage({ id: ETranslations.global_manage }),
        onPrimaryPress: () =>
          navigation.pushModal(EModalRoutes.SettingModal, {
            screen: EModalSettingRoutes.SettingManageAccountActivity,
          }),
      }}
    />
  )
}
