import { LazyLoadPage } from '@kit/components/LazyLoadPage/LazyLoadPage'
import type { SettingsSectionConfig } from './SettingsSectionConfig'

/** In developer mode only. */
export const developerSection: SettingsSectionConfig = {
  name: 'SettingsDeveloper',
  title: 'Developer',
  icon: 'CodeOutline',
  rows: [],
  Body: LazyLoadPage(() => import('../pages/Tab/DevSettingsSection')),
}
