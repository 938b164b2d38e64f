import type { TokenSecurityData } from '@shared/types/marketToken'
import type { TransferTrial } from '../../chains/TokenMarket'
import { isRecord } from '../../readFields'
import type { Call } from '../Service'
import { openExchange, readToken } from '../swap/readInput'

/** Only what was tried, and nothing else. */
const describeTrial = ({ isReturnable, taken }: TransferTrial): TokenSecurityData => ({
  sale: {
    content: 'Can be sold again',
    value: isReturnable ? 'Yes' : 'No',
    riskType: isReturnable ? 'safe' : 'risk',
  },
  ...(taken && {
    transferTax: {
      content: 'Taken from each transfer',
      value: `${taken.times(100).decimalPlaces(2).toFixed()}%`,
      riskType: taken.gt(0) ? 'caution' : 'safe',
    },
  }),
})

export const fetchMarketTokenSecurity: Call<'fetchMarketTokenSecurity'> = async ({ input, chains }) => {
  const asked = Array.isArray(input.tokenAddressList) ? input.tokenAddressList.filter(isRecord) : []
  const found = asked.map(async (place): Promise<[string, TokenSecurityData][]> => {
    const { served, exchange } = await openExchange({ input: place, chains, field: 'chainId' })
    const token = await readToken({ chain: served, value: place.contractAddress })
    const trial = await exchange.market.tryTransfer(token)
    return trial ? [[token, describeTrial(trial)]] : []
  })
  return Object.fromEntries((await Promise.all(found)).flat())
}
