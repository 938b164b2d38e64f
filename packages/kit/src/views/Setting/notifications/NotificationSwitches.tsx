/*
 * Shows the two push switches that the server keeps, and a row that leads to the page for choosing
 * accounts. Values and changes both go through `useServerSwitches`, which shows a turned switch at
 * once and takes it back if the request fails. The account switch depends on the general one,
 * while the row with the count can be pressed whatever the switches say.
 */
import { useIntl } from 'react-intl'
import { Switch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useMaxAccountCount } from '@kit/hooks/notifications/useMaxAccountCount'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalSettingRoutes, type ModalSettingParamList } from '@shared/routes'
import type { ServerNotificationSettings } from '@shared/types/notification'
import { TabSettingsListItem } from '../rows/TabSettingsListItem'
import { useServerSwitches } from './useServerSwitches'

export function NotificationSwitches({
  serverSettings,
  enabledAccountCount,
}: {
  /**
   * The settings as last loaded. They are what the switches show until the user turns one, and
   * again after a failed change.
   */
  serverSettings: ServerNotificationSettings
  /**
   * Comes from the caller and is only displayed: 3 enabled accounts with a limit of 20 read as `3
   * / 20`.
   */
  enabledAccountCount: number
}) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalSettingParamList>()
  const maxAccountCount = useMaxAccountCount()
  const { switches, change } = useServerSwitches(serverSettings)
  // Turning `pushEnabled` off disables the account switch but doesn't change its value, so the
  // earlier choice is there again when push comes back on.
  const { pushEnabled, accountActivityPushEnabled } = switches
  const all = formatMessage({ id: ETranslations.notifications_title })
  const activity = formatMessage({ id: ETranslations.notifications_account_activity })
  return (
    <>
      <ListItem title={all} subtitle={formatMessage({ id: ETranslations.notifications_while_open })}>
        <Switch
          size="small"
          aria-label={all}
          value={pushEnabled}
          onChange={(isOn) => change({ pushEnabled: isOn })}
        />
      </ListItem>
      <ListItem
        title={activity}
        subtitle={formatMessage({ id: ETranslations.notifications_account_activity_desc })}
      >
        <Switch
          size="small"
          aria-label={activity}
          disabled={!pushEnabled}
          value={accountActivityPushEnabled}
          onChange={(isOn) => change({ accountActivityPushEnabled: isOn })}
        />
      </ListItem>
      <TabSettingsListItem
        title={formatMessage({ id: ETranslations.global_accounts })}
        value={`${enabledAccountCount} / ${maxAccountCount}`}
        drillIn
        onPress={() => navigation.push(EModalSettingRoutes.SettingManageAccountActivity)}
      />
    </>
  )
}
