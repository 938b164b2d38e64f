import type { TokenDetail, TokenRecord } from '@shared/types/serverToken'
import { formatAmount } from './formatAmount'

/** Nobody here knows prices, so all are 0. */
export const describeTokenBalance = ({
  info,
  balance,
}: {
  info: TokenRecord
  /** Missing where nobody asked for an account's. */
  balance?: bigint
}): TokenDetail => ({
  info,
  price: '0',
  price24h: 0,
  ...(balance !== undefined && {
    balance: balance.toString(),
    balanceParsed: formatAmount({ amount: balance, decimals: info.decimals }),
    fiatValue: '0',
  }),
})
