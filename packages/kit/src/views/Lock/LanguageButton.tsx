import { useIntl } from 'react-intl'
import { Button, Select } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useLanguageSelector } from '@kit/hooks/useLanguageSelector'

/** For those who can't read the question. */
export function LanguageButton() {
  const intl = useIntl()
  const { options, value, onChange } = useLanguageSelector()
  return (
    <Select
      title={intl.formatMessage({ id: ETranslations.global_language })}
      items={options}
      value={value}
      onChange={(locale) => void onChange(locale)}
      placement="bottom-end"
      renderTrigger={({ label }) => (
        <Button variant="tertiary" icon="GlobusOutline" alignSelf="flex-end" m="$2">
          {label}
        </Button>
      )}
    />
  )
}
