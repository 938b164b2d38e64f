/*
 * Lets the user search for tokens, switch whether the home page lists them, or go on to add one by
 * hand. The search text lives here and goes to useManagedTokens, which gives back the rows, the
 * toggle and the state of the search. The home page hears of changes when this page unmounts.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { ListView, Page } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { SecretNotSent } from '@kit/components/SecretNotSent/SecretNotSent'
import { EmptyUnansweredTokens } from '@kit/components/TokenListView/EmptyUnansweredTokens'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useSilentNetworksAtom, useTokenListStateAtom } from '@kit/states/jotai/contexts/tokenList'
import { findSecret } from '@shared/helpers/findSecret'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalAssetListRoutes, type ModalAssetListParamList, type TokenManagerParams } from '@shared/routes'
import type { TokenInfo } from '@shared/types/tokenInfo'
import {
  ListEmptyComponent,
  ListFooterComponent,
  ListHeaderComponent,
  SkeletonList,
} from './TokenManagerParts'
import { TokenManagerRow } from './TokenManagerRow'
import { useManagedTokens } from './useManagedTokens'

export function TokenManager(params: TokenManagerParams) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalAssetListParamList>()
  const [searchKey, setSearchKey] = useState('')
  // Also serves useManagedTokens as openAddPage, for a token that can't be switched on right here.
  // The search text then stays, unlike in onAddCustomToken.
  const addToken = (token?: TokenInfo) =>
    navigation.push(EModalAssetListRoutes.AddCustomTokenModal, { ...params, token })
  const onAddCustomToken = () => {
    addToken()
    // The new token wouldn't fit what was searched for in vain.
    setSearchKey('')
  }
  const { tokens, toggle, isLoading, searchAgain, refreshHome } = useManagedTokens({
    ...params,
    searchKey,
    openAddPage: addToken,
  })
  const isAllNetworks = networkHelpers.isAllNetwork(params)
  // Without a search the rows come largely from the home page's lists, so as long as those aren't
  // initialized, an empty list counts as loading.
  const [{ initialized }] = useTokenListStateAtom()
  const [silentNetworks] = useSilentNetworksAtom()
  // The order of the checks matters. A secret typed into the search comes before all else; loading
  // comes before any statement about results; silent networks matter only without a search; and a
  // failed search has to be caught before the plain empty view, which would claim that there are
  // no results.
  const renderEmpty = () => {
    const secret = findSecret(searchKey, params)
    if (secret) return <SecretNotSent kind={secret} />
    if (isLoading || (!searchKey && !initialized)) return <SkeletonList />
    // While a network hasn't answered, an empty list doesn't prove that the account has no tokens.
    if (!searchKey && silentNetworks.length > 0) return <EmptyUnansweredTokens />
    // Set only while the failed search is for the text that is still in the field. Adding by hand
    // is offered along with the retry, as it doesn't depend on the search.
    if (searchAgain) {
      return (
        <>
          <EmptyLoadFailure onRetry={searchAgain} />
          <ListFooterComponent onAddCustomToken={onAddCustomToken} />
        </>
      )
    }
    // What remains is a finished load with nothing to show.
    return <ListEmptyComponent onAddCustomToken={onAddCustomToken} />
  }
  return (
    <Page onUnmounted={refreshHome}>
      <Page.Header
        title={formatMessage({ id: ETranslations.manage_token_title })}
        headerSearchBarOptions={{
          placeholder: formatMessage({ id: ETranslations.manage_token_search }),
          searchBarInputValue: searchKey,
          onSearchTextChange: setSearchKey,
        }}
      />
      <Page.Body>
        <ListView
          flex={1}
          data={tokens}
          keyExtractor={({ token: { networkId, address } }) => `${networkId}_${address}`}
          estimatedItemSize={60}
          keyboardShouldPersistTaps="handled"
          renderItem={({ item }) => (
            <TokenManagerRow {...item} isAllNetworks={isAllNetworks} onToggle={() => toggle(item)} />
          )}
          ListHeaderComponent={searchKey ? null : <ListHeaderComponent onAddCustomToken={onAddCustomToken} />}
          ListEmptyComponent={renderEmpty()}
          ListFooterComponent={
            searchKey && tokens.length > 0 ? (
              <ListFooterComponent onAddCustomToken={onAddCustomToken} />
            ) : null
          }
        />
      </Page.Body>
    </Page>
  )
}
