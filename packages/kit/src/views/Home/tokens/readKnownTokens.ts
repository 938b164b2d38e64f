/*
 * Takes the lists that the token service holds locally for one account and passes them on, with
 * their total value, as rows under the fixed key 'known'.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { hasUnpriced } from '@kit/states/jotai/contexts/tokenList'
import { toNetworkTokens, type AccountTokens } from './toNetworkTokens'

/** What the account was shown with last. */
export async function readKnownTokens({
  account,
  aggregateTokens,
}: Pick<AccountTokens, 'account' | 'aggregateTokens'>) {
  const known = await backgroundApiProxy.serviceToken.getAccountLocalTokens(account)
  // Risky tokens stay out of this list, so an unpriced one among them doesn't mark the value as
  // partial.
  const tokens = [...known.tokenList, ...known.smallBalanceTokenList]
  return {
    value: known.tokenListValue,
    isPart: hasUnpriced({ tokens, map: known.tokenListMap }),
    tokens: toNetworkTokens({
      account,
      keys: 'known',
      tokens,
      riskyTokens: known.riskyTokenList,
      map: known.tokenListMap,
      aggregateTokens,
    }),
  }
}
