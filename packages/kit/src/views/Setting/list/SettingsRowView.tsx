import type { TextMatch } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import type { ModalSettingParamList } from '@shared/routes'
import { TabSettingsListItem } from '../rows/TabSettingsListItem'
import type { SettingsRow } from '../sections/SettingsSectionConfig'

export function SettingsRowView({ row, titleMatch }: { row: SettingsRow; titleMatch?: TextMatch }) {
  const navigation = useAppNavigation<ModalSettingParamList>()
  const { title, icon } = row
  if ('Row' in row) return <row.Row title={title} icon={icon} titleMatch={titleMatch} />
  return (
    <TabSettingsListItem
      title={title}
      icon={icon}
      titleMatch={titleMatch}
      drillIn
      onPress={() => row.onPress(navigation)}
    />
  )
}
