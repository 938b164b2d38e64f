/*
 * Draws the row that leads to the page for the app cache. The press only navigates and clears
 * nothing itself.
 */
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EModalSettingRoutes, type ModalSettingParamList } from '@shared/routes'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

export function ClearAppCacheListItem(props: SettingsRowProps) {
  const navigation = useAppNavigation<ModalSettingParamList>()
  return (
    <TabSettingsListItem
      {...props}
      drillIn
      onPress={() => navigation.push(EModalSettingRoutes.SettingClearAppCache)}
    />
  )
}
