/*
 * Shows a globe button that opens a select with the app's languages. The options, the current
 * value and the change handler all come from one hook, and the promise of a change is dropped, as
 * the select doesn't wait for it.
 */
import { useIntl } from 'react-intl'
import { IconButton, Select } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useLanguageSelector } from '@kit/hooks/useLanguageSelector'

/** For those who can't read the question. */
export function LanguageButton() {
  const intl = useIntl()
  const { options, value, onChange } = useLanguageSelector()
  const title = intl.formatMessage({ id: ETranslations.global_language })
  return (
    <Select
      title={title}
      items={options}
      value={value}
      onChange={(locale) => void onChange(locale)}
      placement="bottom-end"
      renderTrigger={({ onPress }) => (
        <IconButton icon="GlobusOutline" title={title} variant="tertiary" m="$2" onPress={onPress} />
      )}
    />
  )
}
