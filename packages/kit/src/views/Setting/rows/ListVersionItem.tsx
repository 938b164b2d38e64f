import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

export const ListVersionItem = (props: SettingsRowProps) => (
  <TabSettingsListItem {...props} value={platformEnv.version} />
)
