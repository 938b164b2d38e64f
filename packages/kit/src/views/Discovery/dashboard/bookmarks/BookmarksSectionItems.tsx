/*
 * Lays the bookmarks out as a grid of one row on wide windows, each as a card that reports its
 * press to the caller.
 */
import type { StackProps } from '@components/index'
import { CardGrid } from '../cards/CardGrid'
import { DiscoveryItemCard, type OpenCard } from '../cards/DiscoveryItemCard'

export type BookmarkCard = { logo?: string; title: string; url: string }

type BookmarksSectionItemsProps = Omit<StackProps, 'children'> & {
  dataSource: readonly BookmarkCard[]
  handleOpenWebSite: OpenCard
}

/**
 * The key joins title and address, so one address saved under two names still gives two distinct
 * cards.
 */
export const BookmarksSectionItems = ({
  dataSource,
  handleOpenWebSite,
  ...props
}: BookmarksSectionItemsProps) => (
  <CardGrid
    {...props}
    items={dataSource}
    rows={1}
    keyOf={({ title, url }) => `${title} ${url}`}
    renderItem={({ logo, title, url }) => (
      <DiscoveryItemCard logo={logo} title={title} url={url} handleOpenWebSite={handleOpenWebSite} />
    )}
  />
)
