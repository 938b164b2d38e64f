import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { toNetworkTokens, type AccountTokens } from './toNetworkTokens'

/** What the account was shown with last. */
export async function readKnownTokens({
  account,
  aggregateTokens,
}: Pick<AccountTokens, 'account' | 'aggregateTokens'>) {
  const known = await backgroundApiProxy.serviceToken.getAccountLocalTokens(account)
  return {
    value: known.tokenListValue,
    tokens: toNetworkTokens({
      account,
      keys: 'known',
      tokens: [...known.tokenList, ...known.smallBalanceTokenList],
      riskyTokens: known.riskyTokenList,
      map: known.tokenListMap,
      aggregateTokens,
    }),
  }
}
