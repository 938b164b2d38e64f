/*
 * Draws the settings row for the currency: the chosen id in capitals, and a press that pushes the
 * currency page. The id comes from the persisted settings atom, so the row follows a change stored
 * there.
 */
import { useSettingsPersistAtom } from '@background/states/atoms'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EModalSettingRoutes, type ModalSettingParamList } from '@shared/routes'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

export function CurrencyListItem(props: SettingsRowProps) {
  const navigation = useAppNavigation<ModalSettingParamList>()
  const [{ currencyInfo }] = useSettingsPersistAtom()
  return (
    <TabSettingsListItem
      {...props}
      value={currencyInfo.id.toUpperCase()}
      drillIn
      userSelect="none"
      onPress={() => navigation.push(EModalSettingRoutes.SettingCurrencyModal)}
    />
  )
}
