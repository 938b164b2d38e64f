/*
 * Draws the market selector as a page of its own, with the search field in the page header and the
 * list below it. The typed text goes into usePerpTokenSelector, whose assets are handed to
 * TokenList for sorting and drawing. Once a pressed market has become the active one, the list
 * calls navigation.pop and the page goes away. The default export puts the providers around the
 * page, because TokenList reads the perps context.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { usePerpTokenSelector } from '../../hooks/usePerpTokenSelector'
import { PerpsProviderMirror } from '../../PerpsProviderMirror'
import { PerpOfflineNote } from '../PerpOfflineNote'
import { TokenList } from './TokenList'
import { TokenListHeaderMobile } from './TokenListHeader'

type MobileTokenSelectorModalProps = { onLoadingChange: (isLoading: boolean) => void }

function MobileTokenSelectorModal({ onLoadingChange }: MobileTokenSelectorModalProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { assets, searchQuery, setSearchQuery } = usePerpTokenSelector()
  return (
    <Page>
      <Page.Header
        title={formatMessage({ id: ETranslations.token_selector_title })}
        headerSearchBarOptions={{
          placeholder: formatMessage({ id: ETranslations.perp_token_selector_search }),
          searchBarInputValue: searchQuery,
          onSearchTextChange: setSearchQuery,
        }}
      />
      <Page.Body>
        <PerpOfflineNote px="$5" pb="$2" />
        <TokenListHeaderMobile />
        <TokenList
          isOnModal
          assets={assets}
          isSearching={searchQuery.trim() !== ''}
          onChosen={navigation.pop}
          onLoadingChange={onLoadingChange}
        />
      </Page.Body>
    </Page>
  )
}

/**
 * No trigger with a spinner belongs to this page, so the reports of TokenList end here. It stands
 * outside the component to keep one identity: an effect in TokenList depends on it and would run
 * again for a new function.
 */
const ignoreLoading = () => undefined

export default function MobileTokenSelectorWithProvider() {
  return (
    <HomeAccountSelectorProviderMirror>
      <PerpsProviderMirror>
        <MobileTokenSelectorModal onLoadingChange={ignoreLoading} />
      </PerpsProviderMirror>
    </HomeAccountSelectorProviderMirror>
  )
}
