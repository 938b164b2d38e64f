import type { ETokenListSortType } from '@shared/enums/tokenList'
import { memoize } from '@shared/helpers/memoize'
import type { AggregateTokenListMap } from '@shared/types/aggregateToken'
import type { AccountToken, AccountTokenMap, AccountTokenValue } from '@shared/types/serverToken'
import { createJotaiContext } from '../../createJotaiContext'

const { Provider, useContextData, contextAtom, contextAtomComputed, contextAtomMethod } = createJotaiContext()
export {
  Provider as ProviderJotaiContextTokenList,
  useContextData as useTokenListContextData,
  contextAtomMethod,
}

// Lists hold the tokens, maps by `$key` what they are worth. `keys` tells from which data a list was made.

export type TokenList = { tokens: AccountToken[]; keys: string }
type LoadingState = { isRefreshing: boolean; initialized: boolean }

/** The most valuable tokens. */
export const { atom: tokenListAtom, use: useTokenListAtom } = contextAtom<TokenList>({ tokens: [], keys: '' })
export const { atom: tokenListMapAtom, use: useTokenListMapAtom } = contextAtom<AccountTokenMap>({})
export const { atom: tokenListStateAtom, use: useTokenListStateAtom } = contextAtom<LoadingState>({
  isRefreshing: false,
  initialized: false,
})
/** Networks that didn't answer when they were last asked: what is shown of them is old. */
export const { atom: silentNetworksAtom, use: useSilentNetworksAtom } = contextAtom<string[]>([])
export const { atom: tokenListSortAtom, use: useTokenListSortAtom } = contextAtom<{
  sortType?: ETokenListSortType
  sortDirection: 'asc' | 'desc'
}>({ sortDirection: 'desc' })

/** The tokens behind those of the main list. */
export const { atom: smallBalanceTokenListAtom, use: useSmallBalanceTokenListAtom } = contextAtom<{
  smallBalanceTokens: AccountToken[]
  keys: string
}>({ smallBalanceTokens: [], keys: '' })
export const { atom: smallBalanceTokenListMapAtom, use: useSmallBalanceTokenListMapAtom } =
  contextAtom<AccountTokenMap>({})
export const { atom: smallBalanceTokensFiatValueAtom, use: useSmallBalanceTokensFiatValueAtom } =
  contextAtom('0')

export const { atom: riskyTokenListAtom, use: useRiskyTokenListAtom } = contextAtom<{
  riskyTokens: AccountToken[]
  keys: string
}>({ riskyTokens: [], keys: '' })
export const { atom: riskyTokenListMapAtom, use: useRiskyTokenListMapAtom } = contextAtom<AccountTokenMap>({})

export const { atom: allTokenListAtom, use: useAllTokenListAtom } = contextAtom<TokenList>({
  tokens: [],
  keys: '',
})
export const { atom: allTokenListMapAtom, use: useAllTokenListMapAtom } = contextAtom<AccountTokenMap>({})

/** What the assets are worth that the account holds on several networks. */
export const { atom: aggregateTokensMapAtom, use: useAggregateTokensMapAtom } = contextAtom<AccountTokenMap>(
  {},
)
export const { atom: aggregateTokensListMapAtom, use: useAggregateTokensListMapAtom } =
  contextAtom<AggregateTokenListMap>({})

export const { atom: searchKeyAtom, use: useSearchKeyAtom } = contextAtom('')
export const { atom: searchTokenListAtom, use: useSearchTokenListAtom } = contextAtom<{
  tokens: AccountToken[]
}>({ tokens: [] })
export const { atom: searchTokenStateAtom, use: useSearchTokenStateAtom } = contextAtom({
  isSearching: false,
})

/** The list of the account that acts, where a page shows that of another one. */
export const { atom: activeAccountTokenListAtom, use: useActiveAccountTokenListAtom } =
  contextAtom<TokenList>({ tokens: [], keys: '' })
export const { atom: activeAccountTokenListStateAtom, use: useActiveAccountTokenListStateAtom } =
  contextAtom<LoadingState>({ isRefreshing: false, initialized: false })

/** The row for which an address is being made. */
export const { atom: createAccountStateAtom, use: useCreateAccountStateAtom } = contextAtom<{
  isCreating: boolean
  token?: Pick<AccountToken, '$key' | 'networkId'>
}>({ isCreating: false })

/** One for all cells of a row: a row renders only when its own numbers change. */
const tokenValueOf = memoize(
  ($key: string) =>
    contextAtomComputed<AccountTokenValue | undefined>(
      (get) => get(tokenListMapAtom())[$key] ?? get(aggregateTokensMapAtom())[$key],
    ),
  { max: 5000, key: ($key) => $key },
)

/** What one token of the list is worth. */
export const useTokenValue = ({ $key = '' }: { $key?: string }): AccountTokenValue | undefined =>
  tokenValueOf($key).use()[0]

const isOldAtomOf = memoize(
  ({ $key, networkId }: Pick<AccountToken, '$key' | 'networkId'>) =>
    contextAtomComputed((get) => {
      const silent = get(silentNetworksAtom())
      const held = get(aggregateTokensListMapAtom())[$key]?.tokens ?? [{ networkId }]
      return held.some((token) => silent.includes(token.networkId))
    }),
  { max: 5000, key: ({ $key, networkId }) => `${networkId} ${$key}` },
)

/** Whether the amount of a token of the list may no longer be true. */
export const useIsTokenOld = (token: Pick<AccountToken, '$key' | 'networkId'>): boolean =>
  isOldAtomOf(token).use()[0]
