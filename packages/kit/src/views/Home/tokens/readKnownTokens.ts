import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { TokenAccount } from '@kit/hooks/homeAccount/listTokenAccounts'
import type { TokenRecords } from './readTokenRecords'
import { toNetworkTokens, type AccountTokens } from './toNetworkTokens'

/** What the account was shown with last. */
export async function readKnownTokens({
  account,
  records,
  aggregateTokens,
}: {
  account: TokenAccount
  records: TokenRecords
} & Pick<AccountTokens, 'aggregateTokens'>) {
  const known = await backgroundApiProxy.serviceToken.getAccountLocalTokens({
    ...account,
    simpleDbLocalTokensRawData: records.localTokens,
  })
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

/** Their values are in a currency that is no longer the user's. */
export const forgetKnownTokens = (): Promise<void> =>
  backgroundApiProxy.simpleDb.localTokens.setRawData((known) => ({ ...known, accounts: {} }))
