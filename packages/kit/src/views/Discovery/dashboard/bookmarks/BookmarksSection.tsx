/*
 * Puts a heading and a button over the bookmark cards and ties both to navigation: the button
 * pushes the full list as a modal, and a card opens its site. The whole list is handed down, since
 * the grid decides by the window's width how many cards fit.
 */
import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useWebSiteHandler } from '@kit/hooks/useWebSiteHandler'
import { ETranslations } from '@shared/locale/ETranslations'
import { EDiscoveryModalRoutes, EModalRoutes } from '@shared/routes'
import { DashboardSectionHeader } from '../cards/DashboardSectionHeader'
import { BookmarksSectionItems, type BookmarkCard } from './BookmarksSectionItems'

/** The first of the user's bookmarks, and the way to all. */
export function BookmarksSection({ bookmarks }: { bookmarks: readonly BookmarkCard[] }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  // A bookmark card has no dApp to pass on, so the handler gets the site alone, unlike in the
  // trending section.
  const openSite = useWebSiteHandler()
  const showAll = () =>
    navigation.pushModal(EModalRoutes.DiscoveryModal, { screen: EDiscoveryModalRoutes.BookmarkListModal })
  // The heading is always `selected`, which keeps it at full opacity; it has no neighbour to
  // switch to.
  return (
    <YStack testID="dashboard-bookmarks">
      <DashboardSectionHeader>
        <DashboardSectionHeader.Heading selected>
          {formatMessage({ id: ETranslations.explore_bookmarks })}
        </DashboardSectionHeader.Heading>
        <DashboardSectionHeader.Button onPress={showAll}>
          {formatMessage({ id: ETranslations.explore_see_all })}
        </DashboardSectionHeader.Button>
      </DashboardSectionHeader>
      <BookmarksSectionItems
        dataSource={bookmarks}
        handleOpenWebSite={({ webSite }) => openSite({ webSite, shouldPopNavigation: false })}
      />
    </YStack>
  )
}
