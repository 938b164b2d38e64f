/*
 * Draws one row for each developer page in the table, and a press pushes that page's route onto
 * the settings navigation.
 */
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EModalSettingRoutes, type ModalSettingParamList } from '@shared/routes'
import { SectionPressItem } from './SectionPressItem'

/**
 * Rows appear in this order. The route doubles as the React key, so a page may stand here only
 * once.
 */
const pages = [
  { title: 'Firmware Update', page: EModalSettingRoutes.SettingDevFirmwareUpdateModal },
  { title: 'V4 Migration', page: EModalSettingRoutes.SettingDevV4MigrationModal },
  { title: 'App Update', page: EModalSettingRoutes.SettingDevAppUpdateModal },
  { title: 'Crypto Gallery', page: EModalSettingRoutes.SettingDevCryptoGalleryModal },
  { title: 'Perp Gallery', page: EModalSettingRoutes.SettingDevPerpGalleryModal },
  { title: 'Cloud Backup Gallery', page: EModalSettingRoutes.SettingDevCloudBackupGalleryModal },
] as const

export function DeveloperLinks() {
  const navigation = useAppNavigation<ModalSettingParamList>()
  return pages.map(({ title, page }) => (
    <SectionPressItem key={page} title={title} onPress={() => navigation.push(page)} />
  ))
}
