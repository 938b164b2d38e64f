/*
 * Shows the current auto-lock time on its row and opens the page that changes it.
 */
import { usePasswordPersistAtom } from '@background/states/atoms'
import { useOptions } from '@kit/components/AutoLock/useOptions'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EModalSettingRoutes, type ModalSettingParamList } from '@shared/routes'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

export function AutoLockListItem(props: SettingsRowProps) {
  const navigation = useAppNavigation<ModalSettingParamList>()
  const [{ appLockDuration }] = usePasswordPersistAtom()
  // Option values are strings, so a stored 5 has to become '5' to match. If no option fits, the
  // row shows no value.
  const chosen = useOptions().find(({ value }) => value === String(appLockDuration))
  return (
    <TabSettingsListItem
      {...props}
      value={chosen?.title}
      drillIn
      onPress={() => navigation.push(EModalSettingRoutes.SettingAppAutoLockModal)}
    />
  )
}
