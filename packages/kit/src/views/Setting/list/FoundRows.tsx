import { EmptySearch } from '@kit/components/Empty'
import type { SettingsSectionConfig } from '../sections/SettingsSectionConfig'
import { SettingsRowView } from './SettingsRowView'
import { useFoundRows } from './useFoundRows'

type FoundRowsProps = { searchKey: string; settingsConfig: readonly SettingsSectionConfig[] }

export function FoundRows(props: FoundRowsProps) {
  const found = useFoundRows(props)
  if (found.length === 0) return <EmptySearch flex={1} />
  return found.map(({ row, titleMatch }) => (
    <SettingsRowView key={row.title} row={row} titleMatch={titleMatch} />
  ))
}
