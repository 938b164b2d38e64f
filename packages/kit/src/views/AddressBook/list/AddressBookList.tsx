/*
 * Turns the saved recipients into a searchable list in sections. The search text runs from the
 * header's search bar through buildSections to the rows, and a press on a row goes back to the
 * opener through onPressItem. An empty book and a search without a match get different empty
 * views.
 */
import { useCallback, useDeferredValue, useMemo, useState } from 'react'
import type { AddressBookItemWithNetwork } from '@background/services/addressBook/getItemsWithNetwork'
import { Page, SectionHeader, SectionList } from '@components/index'
import { AddressBookRow, rowHeight } from './AddressBookRow'
import { buildSections, type AddressBookSection, type FoundItem } from './buildSections'
import { RenderEmptyAddressBook, RenderNoSearchResult } from './EmptyAddressBook'

type AddressBookListProps = {
  items: AddressBookItemWithNetwork[]
  initialSearchText?: string
  onPressItem: (item: AddressBookItemWithNetwork) => void
}

const renderSectionHeader = ({ section: { title } }: { section: AddressBookSection }) => (
  <SectionHeader title={title} mt="$2" />
)

/** The saved recipients, to be searched. */
export function AddressBookList({ items, initialSearchText = '', onPressItem }: AddressBookListProps) {
  // The initial text is read on the first render alone; a later change of the prop doesn't alter
  // the search.
  const [searchText, setSearchText] = useState(initialSearchText)
  // The search bar shows searchText at once, while the sections may lag behind on the older key,
  // so typing stays quick with a long book.
  const searchKey = useDeferredValue(searchText)
  const sections = useMemo(() => buildSections({ items, searchKey }), [items, searchKey])
  const renderItem = useCallback(
    ({ item }: { item: FoundItem }) => <AddressBookRow item={item} onPress={onPressItem} />,
    [onPressItem],
  )
  // This has to stay below the hooks, since React needs the same hooks on each render.
  if (items.length === 0) return <RenderEmptyAddressBook />
  return (
    <>
      <Page.Header
        headerSearchBarOptions={{ searchBarInputValue: searchText, onSearchTextChange: setSearchText }}
      />
      <SectionList
        flex={1}
        sections={sections}
        renderItem={renderItem}
        renderSectionHeader={renderSectionHeader}
        SectionSeparatorComponent={null}
        ListEmptyComponent={RenderNoSearchResult}
        keyExtractor={({ id }) => id}
        estimatedItemSize={rowHeight}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
      />
    </>
  )
}
