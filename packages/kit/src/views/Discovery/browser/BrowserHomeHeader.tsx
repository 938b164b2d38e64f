/*
 * Draws the top of the browser's first page: a search entry that opens the search modal, and two
 * buttons for history and for the open tabs. The md media query decides the layout, and the
 * buttons, built once, go to a different place in each.
 */
import { useIntl } from 'react-intl'
import { useMedia, XStack } from '@components/index'
import { SearchEntry } from '@kit/components/SearchEntry/SearchEntry'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EDiscoveryModalRoutes, EModalRoutes } from '@shared/routes'
import { HistoryIconButton } from '../components/HistoryIconButton'
import { TabCountButton } from '../modals/tabList/TabCountButton'
import { DiscoveryParts } from './DiscoveryParts'

/** The way to any site, to those visited before, and to the open ones. */
export function BrowserHomeHeader() {
  const { formatMessage } = useIntl()
  // With md the DiscoveryParts row comes first and the search line needs little room above it.
  // Without md the search line is the first thing here and adds the inset itself: an inset of 47px
  // gives 55px.
  const { md } = useMedia()
  const navigation = useAppNavigation()
  const search = () =>
    navigation.pushModal(EModalRoutes.DiscoveryModal, { screen: EDiscoveryModalRoutes.SearchModal })
  // The two places that use this test md in opposite ways, so the buttons and their test ID appear
  // once.
  const buttons = (
    <XStack alignItems="center" gap="$4">
      <HistoryIconButton />
      <TabCountButton testID="browser-home-tabs" />
    </XStack>
  )
  return (
    <>
      {md && <DiscoveryParts part={ETranslations.global_browser}>{buttons}</DiscoveryParts>}
      <XStack
        alignSelf="center"
        width="100%"
        maxWidth={1000}
        alignItems="center"
        gap="$4"
        px="$5"
        pt={md ? '$1' : 'calc(8px + env(safe-area-inset-top))'}
        pb="$2"
        testID="browser-home-header"
      >
        <SearchEntry flex={1} onPress={search} testID="browser-home-search">
          {formatMessage({ id: ETranslations.browser_search_or_address })}
        </SearchEntry>
        {!md && buttons}
      </XStack>
    </>
  )
}
