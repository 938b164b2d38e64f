/*
 * Searches for the typed text once it has rested, through the background service, and hands back
 * the answer with a way to retry. The active account, the network and the tokens already loaded go
 * along with the text. If addresses of strangers are found, the text is also checked for being a
 * possible key. Each result carries its text, so that an answer to earlier typing isn't shown
 * under newer typing.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useDebounce } from '@kit/hooks/useDebounce'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { mayBeKey } from '@kit/utils/mayBeKey'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import {
  aggregateTokensListMapAtom,
  aggregateTokensMapAtom,
  smallBalanceTokenListAtom,
  tokenListAtom,
  tokenListMapAtom,
  useTokenListContextData,
  useTokenListStateAtom,
} from '@kit/states/jotai/contexts/tokenList'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import type { UniversalSearchAnswer } from '@shared/types/universalSearch'

const { MarketToken, V2MarketToken } = EUniversalSearchType

const restMs = 300

/** Its `answer` is missing where the search itself has failed. */
type SearchAnswer = {
  text: string
  answer?: UniversalSearchAnswer
  /** Though it was found as an address. */
  mayBeKey?: boolean
}

/**
 * Own accounts are left out, as are addresses without a network. An own account on one network and
 * a stranger's address on another give just the second network's id.
 */
const listNetworksOfStrangers = ({ found }: UniversalSearchAnswer): string[] =>
  (found.Address?.items ?? []).flatMap(({ payload }) =>
    !payload.accountInfo && payload.network ? [payload.network.id] : [],
  )

/** What was found for a text, once it stands still. */
export function useSearchAnswer({
  text,
  searchTypes,
}: {
  text: string
  searchTypes: readonly EUniversalSearchType[]
}) {
  const { account, indexedAccount, network } = useActiveAccount({ num: 0 }).activeAccount
  const { store } = useTokenListContextData()
  // The search reads the token lists with `store.get`, which doesn't subscribe to them. This flag
  // is among the dependencies so that the search runs again once the tokens are there.
  const [{ initialized: hasTokens }] = useTokenListStateAtom()
  const settled = useDebounce(text, restMs)
  // Both markets know the same tokens.
  const kinds = searchTypes.filter((type) => type !== MarketToken || !searchTypes.includes(V2MarketToken))
  const accountId = account?.id
  const indexedAccountId = indexedAccount?.id
  const networkId = network?.id

  // `kinds` is a new array on each render, so the dependencies hold it joined into a string, which
  // changes only with its content.
  const { result, run } = usePromiseResult(
    async (): Promise<SearchAnswer | undefined> => {
      if (!settled) return undefined
      // Without the risky ones, which go by the names of others.
      const tokenListCache = [
        ...store.get(tokenListAtom()).tokens,
        ...store.get(smallBalanceTokenListAtom()).smallBalanceTokens,
      ]
      // With no tokens this is false, and spreading false adds no fields to the request. In the
      // merged map an aggregate token replaces a token under the same key.
      const caches = tokenListCache.length > 0 && {
        tokenListCache,
        tokenListCacheMap: { ...store.get(tokenListMapAtom()), ...store.get(aggregateTokensMapAtom()) },
        aggregateTokenListCacheMap: store.get(aggregateTokensListMapAtom()),
      }
      try {
        const answer = await backgroundApiProxy.serviceUniversalSearch.universalSearchWithGaps({
          input: settled,
          accountId,
          indexedAccountId,
          networkId,
          searchTypes: kinds,
          ...caches,
        })
        const networkIds = listNetworksOfStrangers(answer)
        // Without a stranger's address the check is skipped, and the text counts as not doubtful.
        const isDoubtful = networkIds.length > 0 && (await mayBeKey({ text: settled, networkIds }))
        return { text: settled, answer, mayBeKey: isDoubtful }
      } catch {
        // A failure, of the key check too, still returns the text. That tells it apart from
        // undefined, which means that there is no result for this text yet.
        return { text: settled }
      }
    },
    [settled, kinds.join(), accountId, indexedAccountId, networkId, hasTokens],
    { revalidateOnReconnect: true },
  )
  // That of another text is none.
  return { result: result?.text === text ? result : undefined, retry: run }
}
