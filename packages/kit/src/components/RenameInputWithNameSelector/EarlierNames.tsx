/*
 * Offers names in a select that opens from an icon button, and hands the picked one to `onChange`.
 * Each name is also the value of its item, so the caller must not pass duplicates.
 */
import { useIntl } from 'react-intl'
import { IconButton, Select } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type EarlierNamesProps = { names: readonly string[]; onChange: (name: string) => void }

export function EarlierNames({ names, onChange }: EarlierNamesProps) {
  const intl = useIntl()
  const title = intl.formatMessage({ id: ETranslations.global_earlier_names })
  return (
    <Select
      title={title}
      items={names.map((name) => ({ value: name, label: name }))}
      onChange={onChange}
      placement="bottom-end"
      renderTrigger={({ onPress }) => (
        <IconButton icon="ClockTimeHistoryOutline" title={title} variant="tertiary" onPress={onPress} />
      )}
    />
  )
}
