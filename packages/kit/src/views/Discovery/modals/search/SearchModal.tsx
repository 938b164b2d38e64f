import { useDeferredValue, useState } from 'react'
import { useIntl } from 'react-intl'
import { Empty, Page, ScrollView, SearchBar, Stack } from '@components/index'
import { SecretNotSent } from '@kit/components/SecretNotSent/SecretNotSent'
import { SiteRow } from '@kit/components/SiteRow/SiteRow'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useWebSiteHandler } from '@kit/hooks/useWebSiteHandler'
import { isTypedText } from '@kit/utils/browser/searchItems'
import { handleDeepLinkUrl } from '@kit/utils/handleDeepLinkUrl'
import { WEB_SEARCH_URL } from '@shared/constants/buildSettings'
import { findSecret } from '@shared/helpers/findSecret'
import { findWalletConnectUri } from '@shared/links/findWalletConnectUri'
import { urlHelpers } from '@shared/links/urlHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EDiscoveryModalRoutes, type DiscoveryModalParamList } from '@shared/routes'
import type { DappItem } from '@shared/types/dappItem'
import type { WebSiteItem } from '@shared/types/webTab'
import { withBrowserProvider } from '../../hooks/withBrowserProvider'
import { createSearchSubmit, type SearchSection } from '../../utils/createSearchSubmit'
import { DappSearchModalSectionHeader } from './DappSearchModalSectionHeader'
import { useSearchResults } from './useSearchResults'

type Place = { section: SearchSection; index: number }

const steps: Partial<Record<string, number>> = { ArrowUp: -1, ArrowDown: 1 }

/** Finds sites among those that the wallet and the user know, and on the web. */
function SearchModal() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<DiscoveryModalParamList>()
  const { params } = useAppRoute<DiscoveryModalParamList, EDiscoveryModalRoutes.SearchModal>()
  const { url: shownUrl = '', tabId, useCurrentWindow } = params ?? {}
  const enterSite = useWebSiteHandler()

  const [text, setText] = useState(shownUrl)
  const [highlighted, setHighlighted] = useState<Place>()
  const secret = findSecret(text)
  // The shown site's own address is no question yet.
  const connectionUri = findWalletConnectUri(text)
  const typed = text === shownUrl || secret || connectionUri ? '' : text.trim()
  const results = useSearchResults(useDeferredValue(typed))
  const { searchList = [], bookmarkData = [], historyData = [] } = results ?? {}

  const places: Place[] = [
    ...searchList.map((_, index) => ({ section: 'search' as const, index })),
    ...bookmarkData.map((_, index) => ({ section: 'bookmark' as const, index })),
    ...historyData.map((_, index) => ({ section: 'history' as const, index })),
  ]
  const isAt = (section: SearchSection, index: number) =>
    highlighted?.section === section && highlighted.index === index
  const move = (step: number) => {
    // Those of another text are about to go.
    if (results?.text !== typed) return
    const at = places.findIndex(({ section, index }) => isAt(section, index))
    setHighlighted(places[Math.max(at + step, -1)] ?? (step > 0 ? highlighted : undefined))
  }

  const openSearchItem = (dApp: DappItem) => enterSite({ dApp, tabId, useCurrentWindow })
  const openSite = ({ url, title, logo }: WebSiteItem) =>
    enterSite({ webSite: { url, title: title || url, logo }, tabId, useCurrentWindow })

  const connect = () => {
    navigation.pop()
    void handleDeepLinkUrl({ url: text })
  }

  const submit = () => {
    if (secret) return
    if (connectionUri) {
      connect()
      return
    }
    const indexIn = (section: SearchSection) => (highlighted?.section === section ? highlighted.index : -1)
    createSearchSubmit(
      {
        text,
        // Results of another text aren't what the user means.
        isSearchShown: results?.text === typed && searchList.length > 0,
        searchList,
        highlightedSearch: indexIn('search'),
        highlightedSection: highlighted?.section,
        isBookmarkShown: bookmarkData.length > 0,
        bookmarkData,
        highlightedBookmark: indexIn('bookmark'),
        isHistoryShown: historyData.length > 0,
        historyData,
        highlightedHistory: indexIn('history'),
      },
      { openSearchItem, openBookmark: openSite, openVisit: openSite },
    )()
  }

  const typedLook = urlHelpers.validateUrl(typed).startsWith(WEB_SEARCH_URL)
    ? ({
        icon: 'SearchOutline',
        subtitle: formatMessage({ id: ETranslations.explore_search_the_web }),
      } as const)
    : ({
        icon: 'GlobusOutline',
        subtitle: formatMessage({ id: ETranslations.explore_go_to_address }),
      } as const)
  const isEmpty = results && !typed && !connectionUri && places.length === 0
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.explore_search_placeholder })} />
      <Page.Body>
        <Stack px="$5" pt="$0.5" pb="$3" flexShrink={0}>
          <SearchBar
            autoFocus
            selectTextOnFocus
            testID="explore-search-input"
            placeholder={formatMessage({ id: ETranslations.explore_search_or_address })}
            value={text}
            onChangeText={(next) => {
              setText(next)
              setHighlighted(undefined)
            }}
            onKeyPress={({ nativeEvent: { key } }) => {
              const step = steps[key]
              if (step) move(step)
            }}
            onSubmitEditing={submit}
          />
        </Stack>
        {secret ? (
          <SecretNotSent kind={secret} />
        ) : (
          <ScrollView flex={1} keyboardShouldPersistTaps="handled" contentContainerStyle={{ pb: '$5' }}>
            {connectionUri && (
              <SiteRow
                title={formatMessage({ id: ETranslations.dapp_wc_connect_link })}
                url=""
                subtitle="WalletConnect"
                icon="LinkOutline"
                testID="wallet-connect-link"
                onPress={connect}
              />
            )}
            {searchList.map((item, index) => (
              <SiteRow
                key={item.dappId}
                title={item.name}
                url={item.url}
                logo={item.logo}
                {...(isTypedText(item) && typedLook)}
                isHighlighted={isAt('search', index)}
                testID="dapp-search-item"
                onPress={() => openSearchItem(item)}
              />
            ))}
            {bookmarkData.length > 0 && (
              <DappSearchModalSectionHeader
                title={formatMessage({ id: ETranslations.explore_bookmarks })}
                onMorePress={() => navigation.push(EDiscoveryModalRoutes.BookmarkListModal)}
              />
            )}
            {bookmarkData.map((item, index) => (
              <SiteRow
                key={item.url}
                {...item}
                isHighlighted={isAt('bookmark', index)}
                testID="dapp-search-bookmark"
                onPress={() => openSite(item)}
              />
            ))}
            {historyData.length > 0 && (
              <DappSearchModalSectionHeader
                title={formatMessage({ id: ETranslations.global_history })}
                onMorePress={() => navigation.push(EDiscoveryModalRoutes.HistoryListModal)}
              />
            )}
            {historyData.map((item, index) => (
              <SiteRow
                key={item.id}
                {...item}
                isHighlighted={isAt('history', index)}
                testID="dapp-search-history"
                onPress={() => openSite(item)}
              />
            ))}
            {isEmpty && (
              <Empty
                icon="GlobusOutline"
                description={formatMessage({ id: ETranslations.explore_no_history_desc })}
              />
            )}
          </ScrollView>
        )}
      </Page.Body>
    </Page>
  )
}

export default withBrowserProvider(SearchModal)
