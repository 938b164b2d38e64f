/*
 * Draws a settings row whose press runs the callback of useToMyKelvraModal; the row holds no state
 * and pushes no settings page itself.
 */
import { useToMyKelvraModal } from '@kit/hooks/myKelvra/useToMyKelvraModal'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

export function DeviceManagementListItem(props: SettingsRowProps) {
  const toMyKelvraModal = useToMyKelvraModal()
  return <TabSettingsListItem {...props} drillIn onPress={toMyKelvraModal} />
}
