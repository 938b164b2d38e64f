import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useDebounce } from '@kit/hooks/useDebounce'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { SEARCH_DEBOUNCE_INTERVAL, SEARCH_KEY_MIN_LENGTH } from '@shared/constants/search'
import type { AccountToken } from '@shared/types/serverToken'

/** Its tokens are missing where nobody has answered. */
type Answer = { keywords: string; tokens?: AccountToken[] }

const nothing: Answer = { keywords: '', tokens: [] }
const none: AccountToken[] = []

/** All tokens of the network that fit a text, whether the account has any or not. */
export function useTokenSearch({
  searchKey,
  accountId,
  networkId,
}: {
  searchKey: string
  accountId: string
  networkId: string
}): {
  found: AccountToken[]
  isSearching: boolean
  /** Only after a search that has failed. */
  searchAgain?: () => Promise<void>
} {
  const typed = searchKey.trim()
  const keywords = useDebounce(typed, SEARCH_DEBOUNCE_INTERVAL)
  const { result, run } = usePromiseResult(
    async (): Promise<Answer> => {
      if (keywords.length < SEARCH_KEY_MIN_LENGTH) return nothing
      const query = { accountId, networkId, keywords }
      // What the account has can be searched without anybody's help.
      const tokens = await backgroundApiProxy.serviceToken.searchTokens(query).catch(() => undefined)
      return { keywords, tokens }
    },
    [keywords, accountId, networkId],
    { initResult: nothing },
  )
  const isOfTyped = result.keywords === typed
  return {
    found: result.tokens ?? none,
    isSearching: typed.length >= SEARCH_KEY_MIN_LENGTH && !isOfTyped,
    searchAgain: isOfTyped && !result.tokens ? () => run() : undefined,
  }
}
