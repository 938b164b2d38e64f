/*
 * Lists an account's tokens with a search field and turns a press into either a finished choice or
 * a second page that asks for the network. The tokens come from the opener's `tokens` param if it
 * has data, else from the token list atoms. The search narrows that list, and pick uses the
 * aggregate maps to decide whether a pressed row leaves anything to ask. The second page gets the
 * callbacks already wrapped by useChooseToken here, not the opener's own.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { ListView, Page } from '@components/index'
import { EmptySearch, EmptyToken } from '@kit/components/Empty'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { EmptyUnansweredTokens } from '@kit/components/TokenListView/EmptyUnansweredTokens'
import { useTokenListViewContext } from '@kit/components/TokenListView/TokenListViewContext'
import { TokenListSkeleton } from '@kit/components/TokenListView/TokenListSkeleton'
import { TokenRowView } from '@kit/components/TokenListView/TokenRowView'
import { useTokenListSearch } from '@kit/components/TokenListView/useTokenListSearch'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  useAggregateTokensListMapAtom,
  useSilentNetworksAtom,
  useSmallBalanceTokenListAtom,
  useTokenListAtom,
  useTokenListStateAtom,
} from '@kit/states/jotai/contexts/tokenList'
import { ETranslations } from '@shared/locale/ETranslations'
import { EAssetSelectorRoutes, EModalRoutes, type TokenSelectorParams } from '@shared/routes'
import type { AccountToken } from '@shared/types/serverToken'
import { useChooseToken } from './useChooseToken'

const keyOf = ({ $key }: AccountToken) => $key

/** What the account has, the most valuable first, for the user to pick one. */
export function TokenSelector(params: TokenSelectorParams) {
  const { accountId, tokens: given, isAllNetworks, closeAfterSelect, onSelectUnheld } = params
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const choose = useChooseToken(params)
  const chooseUnheld = useChooseToken({ onSelect: onSelectUnheld, closeAfterSelect })
  const [{ tokens }] = useTokenListAtom()
  const [{ smallBalanceTokens }] = useSmallBalanceTokenListAtom()
  const [{ initialized }] = useTokenListStateAtom()
  const [silentNetworks] = useSilentNetworksAtom()
  const [aggregateTokenListMap] = useAggregateTokensListMapAtom()
  const { allAggregateTokenMap } = useTokenListViewContext()

  // Small balances go last. An empty array from the opener still counts as given, since ?? falls
  // through only for null and undefined.
  const all = useMemo(
    () => given?.data ?? [...tokens, ...smallBalanceTokens],
    [given, tokens, smallBalanceTokens],
  )
  const { found, searchKey, headerSearchBarOptions } = useTokenListSearch({ tokens: all })
  const isLoading = !given && !initialized && all.length === 0

  const pick = (token: AccountToken) => {
    const members = token.isAggregateToken ? (aggregateTokenListMap[token.$key]?.tokens ?? []) : [token]
    const others = (onSelectUnheld && allAggregateTokenMap[token.$key]?.tokens) ?? []
    // One held member leaves nothing to ask, unless unheld tokens are welcome and the asset is
    // known on two or more networks. Held on one and known on three, it opens the page with
    // onSelectUnheld and skips it without. An aggregate row with no members in the map also opens
    // the page.
    if (members.length === 1 && others.length < 2) return choose(members[0])
    // A choice there runs that page's wrapper and then the one from here. Unless closeAfterSelect
    // is false, each pops one page: first the network page, then this one.
    return navigation.pushModal(EModalRoutes.AssetSelectorModal, {
      screen: EAssetSelectorRoutes.AggregateTokenSelector,
      params: {
        accountId,
        aggregateToken: token,
        closeAfterSelect,
        onSelect: choose,
        ...(onSelectUnheld && { onSelectUnheld: chooseUnheld }),
      },
    })
  }
  const renderEmpty = () => {
    if (isLoading) return <TokenListSkeleton />
    if (searchKey) return <EmptySearch />
    // Silent networks can explain an empty list only if it came from the atoms, so an opener's own
    // empty list gets the plain view.
    return silentNetworks.length > 0 && !given ? <EmptyUnansweredTokens /> : <EmptyToken />
  }
  return (
    <Page>
      <Page.Header
        title={formatMessage({ id: ETranslations.token_selector_title })}
        headerSearchBarOptions={headerSearchBarOptions}
      />
      <Page.Body>
        <ListView
          data={found}
          keyExtractor={keyOf}
          estimatedItemSize={60}
          keyboardShouldPersistTaps="handled"
          renderItem={({ item }) => (
            <ListItem role="button" $xs={{ flexWrap: 'wrap' }} onPress={() => pick(item)}>
              <TokenRowView
                token={item}
                isTokenSelector
                showNetworkIcon
                isAllNetworks={isAllNetworks}
                hideValue
              />
            </ListItem>
          )}
          ListEmptyComponent={renderEmpty()}
        />
      </Page.Body>
    </Page>
  )
}
