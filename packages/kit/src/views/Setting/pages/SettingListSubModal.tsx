/*
 * Renders the settings subpage that the route's params name, using the shared settings
 * configuration.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalSettingRoutes, ModalSettingParamList } from '@shared/routes'
import { SubSettingsPage } from '../list/SubSettingsPage'
import { useSettingsConfig } from '../sections/useSettingsConfig'

export default function SettingListSubModal() {
  // The fallback object keeps destructuring from throwing when params are absent.
  const { name, title = '' } =
    useAppRoute<ModalSettingParamList, EModalSettingRoutes.SettingListSubModal>().params ?? {}
  return <SubSettingsPage name={name} title={title} settingsConfig={useSettingsConfig()} />
}
