import type {
  AccountTokenLists,
  SimpleDbEntityLocalTokens,
} from '@background/dbs/simple/entities/SimpleDbEntityLocalTokens'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { debounceWrite } from '@shared/helpers/debounceWrite'
import type { ApiAccount } from '../account/queries/ApiAccount'

type Lists = Parameters<SimpleDbEntityLocalTokens['updateAccountTokenListByCache']>[0]

export type TokenListCache = { add: (params: { account: ApiAccount; lists: AccountTokenLists }) => void }

const createLists = (): Lists => ({
  tokenList: {},
  smallBalanceTokenList: {},
  riskyTokenList: {},
  tokenListMap: {},
  tokenListValue: {},
  currency: {},
})

/** Collects accounts' token lists as they arrive, and writes them together once it has been quiet for a while. */
export function createTokenListCache({
  write,
  quietMs,
}: {
  /** Must not fail. */
  write: (lists: Lists) => Promise<void>
  quietMs: number
}): TokenListCache {
  let lists = createLists()
  const flush = debounceWrite(() => {
    const collected = lists
    lists = createLists()
    void write(collected)
  }, quietMs)

  return {
    add: ({ account, lists: added }) => {
      const key = buildAccountLocalAssetsKey(account)
      lists.tokenList[key] = added.tokenList
      lists.smallBalanceTokenList[key] = added.smallBalanceTokenList
      lists.riskyTokenList[key] = added.riskyTokenList
      lists.tokenListMap[key] = added.tokenListMap
      lists.tokenListValue[key] = added.tokenListValue
      lists.currency[key] = added.currency
      flush()
    },
  }
}
