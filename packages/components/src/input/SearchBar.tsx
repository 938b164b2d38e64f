import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { Input, type InputProps } from './Input'

export function SearchBar(props: InputProps) {
  const intl = useIntl()
  const placeholder = intl.formatMessage({ id: ETranslations.explore_search_placeholder })
  return (
    <Input
      leftIconName="SearchOutline"
      allowClear
      placeholder={placeholder}
      aria-label={props.placeholder ?? placeholder}
      enterKeyHint="search"
      autoCapitalize="none"
      autoCorrect={false}
      {...props}
      containerProps={{
        bg: '$bgStrong',
        borderColor: '$transparent',
        borderRadius: '$full',
        ...props.containerProps,
      }}
    />
  )
}
