import { useDeferredValue, useState } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'

/** The text that networks are searched for, and the header's field that it is typed into. */
export function useNetworkSearchBar() {
  const { formatMessage } = useIntl()
  const [searchKey, setSearchKey] = useState('')
  return {
    // Typing goes on while a long list is drawn.
    searchKey: useDeferredValue(searchKey.trim()),
    headerSearchBarOptions: {
      placeholder: formatMessage({ id: ETranslations.network_selector_search }),
      searchBarInputValue: searchKey,
      onSearchTextChange: setSearchKey,
    },
  }
}
