/*
 * Makes a settings row the trigger of a menu with two actions, clearing pending transactions and
 * resetting the app. A press on the row itself only concerns the menu; each action has its own
 * handler.
 */
import { useIntl } from 'react-intl'
import { ActionList, Icon } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { askToClearPendingTransactions } from '../actions/askToClearPendingTransactions'
import { useResetApp } from '@kit/hooks/useResetApp'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

export function CleanDataListItem(props: SettingsRowProps) {
  const { formatMessage } = useIntl()
  const resetApp = useResetApp()
  // In the trigger, `role` and `testID` follow the spread, so they replace those a caller passes.
  // The title serves both the row and the menu.
  return (
    <ActionList
      title={props.title}
      items={[
        {
          icon: 'ClockTimeHistoryOutline',
          label: formatMessage({ id: ETranslations.settings_clear_pending_transactions }),
          onPress: askToClearPendingTransactions,
        },
        {
          icon: 'DeleteOutline',
          label: formatMessage({ id: ETranslations.settings_reset_app }),
          destructive: true,
          testID: 'setting-erase-data',
          onPress: resetApp,
        },
      ]}
      renderTrigger={
        <TabSettingsListItem {...props} role="button" testID="setting-clear-data">
          <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" mr="$-0.5" />
        </TabSettingsListItem>
      }
    />
  )
}
