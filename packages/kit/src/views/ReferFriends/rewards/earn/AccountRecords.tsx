/*
 * Lays out one accordion entry per friend's account, with a header above and the account's records
 * inside. The callers decide what a record looks like, and can pass on what the list does at its
 * end.
 */
import type { ReactNode } from 'react'
import { Accordion, ListView, type ListViewProps } from '@components/index'
import { EmptyData } from './EmptyData'
import { ReferFriendsAccordionItem } from './ReferFriendsAccordionItem'
import { ReferFriendsListHeader } from './ReferFriendsListHeader'

export type AccountSection<Item> = {
  /** Unique. */
  key: string
  accountAddress: string
  fiatValue: string
  items: readonly Item[]
}

type AccountRecordsProps<Item> = Pick<
  ListViewProps<AccountSection<Item>>,
  'onEndReached' | 'ListFooterComponent'
> & {
  sections: readonly AccountSection<Item>[]
  /**
   * Goes straight to map, so the element it returns must carry its own React key.
   */
  renderRecord: (item: Item) => ReactNode
}

/** What each friend's account has brought. One at a time shows how. */
export function AccountRecords<Item>({ sections, renderRecord, ...list }: AccountRecordsProps<Item>) {
  // Returns before the list, so neither the column header nor a ListFooterComponent is shown
  // without sections.
  if (sections.length === 0) return <EmptyData />
  // The key identifies both the list row and the accordion entry. Two sections with the same key
  // would open and close together.
  return (
    <>
      <ReferFriendsListHeader />
      <Accordion type="single" collapsible>
        <ListView
          {...list}
          data={sections}
          scrollEnabled={false}
          keyExtractor={({ key }) => key}
          renderItem={({ item: { key, accountAddress, fiatValue, items } }) => (
            <ReferFriendsAccordionItem value={key} accountAddress={accountAddress} fiatValue={fiatValue}>
              {items.map(renderRecord)}
            </ReferFriendsAccordionItem>
          )}
        />
      </Accordion>
    </>
  )
}
