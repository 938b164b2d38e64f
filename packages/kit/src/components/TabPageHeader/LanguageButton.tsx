/*
 * Lets the user pick a language from a list that opens from a globe button. Options, current value
 * and the change itself come from useLanguageSelector; the title serves both the list and its
 * button.
 */
import { useIntl } from 'react-intl'
import { HeaderIconButton, Select, type IconButtonProps } from '@components/index'
import { useLanguageSelector } from '@kit/hooks/useLanguageSelector'
import { ETranslations } from '@shared/locale/ETranslations'

type LanguageButtonProps = Pick<IconButtonProps, 'size' | 'iconSize'> & {
  /** Once the language is another one. */
  onChanged?: () => unknown
}

export function LanguageButton({ onChanged, ...button }: LanguageButtonProps) {
  const intl = useIntl()
  const { options, value, onChange } = useLanguageSelector()
  const title = intl.formatMessage({ id: ETranslations.global_language })
  // onChanged waits for the promise of the change, so it runs after the switch is done and not
  // when the change fails.
  return (
    <Select
      title={title}
      items={options}
      value={value}
      onChange={(locale) => void onChange(locale).then(onChanged)}
      placement="bottom-end"
      floatingPanelProps={{ maxHeight: 280 }}
      renderTrigger={({ onPress }) => (
        <HeaderIconButton icon="GlobusOutline" title={title} onPress={onPress} {...button} />
      )}
    />
  )
}
