/*
 * Joins the language hook to a select row: the hook owns the options, the current value and the
 * change, and this row passes them on with a sheet at 80 percent height.
 */
import { useLanguageSelector } from '@kit/hooks/useLanguageSelector'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { SelectListItem } from './SelectListItem'

export function LanguageListItem(props: SettingsRowProps) {
  const { options, value, onChange } = useLanguageSelector()
  return (
    <SelectListItem
      {...props}
      value={value}
      items={options}
      sheetProps={{ snapPointsMode: 'percent', snapPoints: [80] }}
      onChange={(locale) => void onChange(locale)}
    />
  )
}
