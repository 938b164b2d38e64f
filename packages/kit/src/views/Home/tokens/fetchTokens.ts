/*
 * Asks the service for one account's tokens on one network and turns the three parts of its answer
 * into what the loader writes: a worth, whether some of it lacks a price, and the lists.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { TokenAccount } from '@kit/hooks/homeAccount/listTokenAccounts'
import { hasUnpriced } from '@kit/states/jotai/contexts/tokenList'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { TokenRecords } from './readTokenRecords'
import { toNetworkTokens, type AccountTokens } from './toNetworkTokens'

/** What the account has now. */
export async function fetchTokens({
  account,
  records,
  aggregateTokens,
}: {
  account: TokenAccount
  records: TokenRecords
} & Pick<AccountTokens, 'aggregateTokens'>) {
  const { tokens, smallBalanceTokens, riskTokens } = await backgroundApiProxy.serviceToken.fetchAccountTokens(
    {
      accountId: account.accountId,
      networkId: account.networkId,
      dbAccount: account.dbAccount,
      customTokensRawData: records.customTokens,
      riskChoices: records.riskChoicesOf(account),
    },
  )
  // Risky tokens count neither towards `value` nor towards `isPart`; they go into the lists alone.
  // Parts worth '1.5' and '0.25' give '1.75', and `toFixed()` without digits keeps the decimals
  // and avoids exponents. Small balances join the ordinary tokens here.
  return {
    value: toDecimalOr(0, tokens.fiatValue).plus(toDecimalOr(0, smallBalanceTokens.fiatValue)).toFixed(),
    isPart: [tokens, smallBalanceTokens].some(({ data, map }) => hasUnpriced({ tokens: data, map })),
    tokens: toNetworkTokens({
      account,
      keys: [tokens.keys, smallBalanceTokens.keys, riskTokens.keys].join('_'),
      tokens: [...tokens.data, ...smallBalanceTokens.data],
      riskyTokens: riskTokens.data,
      map: { ...tokens.map, ...smallBalanceTokens.map, ...riskTokens.map },
      aggregateTokens,
    }),
  }
}
