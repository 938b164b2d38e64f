/*
 * Draws the app version as a row's value, and makes the row pressable when there is a change log.
 */
import { useAppChangeLog } from '@kit/hooks/appUpdate/useAppChangeLog'
import { useAppUpdateInfo } from '@kit/hooks/appUpdate/useAppUpdateInfo'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

/** Leads to what is new in this version, where that is known. */
export function ListVersionItem(props: SettingsRowProps) {
  const { onViewReleaseInfo } = useAppUpdateInfo()
  // Without a change log neither drillIn nor onPress is set, so TabSettingsListItem gives the row
  // no button role.
  const hasNews = Boolean(useAppChangeLog())
  return (
    <TabSettingsListItem
      {...props}
      value={platformEnv.version}
      {...(hasNews && { drillIn: true, onPress: onViewReleaseInfo })}
    />
  )
}
