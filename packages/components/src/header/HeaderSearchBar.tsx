import type { InputProps } from '../input/Input'
import { SearchBar } from '../input/SearchBar'
import { XStack } from '../primitives/stacks'
import { useMedia } from '../style/useMedia'

export type HeaderSearchBarProps = Pick<
  InputProps,
  'autoFocus' | 'onBlur' | 'onFocus' | 'placeholder' | 'addOns'
> & {
  isModalScreen?: boolean
  /** Called with an event of the kind that a platform's own search field sends. */
  onChangeText?: (event: { nativeEvent: { text: string } }) => void
  onSearchTextChange?: (text: string) => void
  /** The keyboard's search key. */
  onSearchButtonPress?: InputProps['onSubmitEditing']
  searchBarInputValue?: string
}

/** A search field under the title, or a short one where a wide page has room for it. */
export function HeaderSearchBar(props: HeaderSearchBarProps) {
  const { isModalScreen = false, onChangeText, onSearchTextChange, onSearchButtonPress, ...field } = props
  const { searchBarInputValue, ...others } = field
  const isShort = useMedia().gtMd && !isModalScreen
  return (
    <XStack width="100%" px="$5">
      <SearchBar
        {...others}
        value={searchBarInputValue}
        size={isShort ? 'small' : undefined}
        onChangeText={(text) => {
          onChangeText?.({ nativeEvent: { text } })
          onSearchTextChange?.(text)
        }}
        onSubmitEditing={onSearchButtonPress}
        containerProps={isShort ? { width: '$52' } : { flex: 1, alignSelf: 'stretch', mb: '$4' }}
      />
    </XStack>
  )
}
