/*
 * Draws a settings row that locks the app when pressed; the lock runs inside tryWithToast, not
 * bare in the handler.
 */
import { useOnLock } from '@kit/provider/lock/useOnLock'
import { tryWithToast } from '@kit/utils/tryWithToast'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

export function LockNowListItem(props: SettingsRowProps) {
  const lock = useOnLock()
  return <TabSettingsListItem {...props} onPress={() => tryWithToast(lock)} />
}
