/*
 * Tries a transfer of each asked token on its own chain, and puts the outcome into words for the
 * trader. Each place opens its own exchange, and the trials run side by side. The tax is shown if
 * the trial measured a taken part: 0.01 becomes 1% and a caution.
 */
import type { TokenSecurityData } from '@shared/types/marketToken'
import type { TransferTrial } from '../../chains/TokenMarket'
import { isRecord } from '../../readFields'
import type { Call } from '../Service'
import { openExchange, readToken } from '../swap/readInput'
import { sayToTrader } from '../swap/sayToTrader'
import { writeFigure, type Reader } from '../writeFigure'

/** Only what was tried, and nothing else. */
const describeTrial = ({ isReturnable, taken }: TransferTrial, reader: Reader): TokenSecurityData => ({
  sale: {
    content: sayToTrader({ text: 'canBeSold', ...reader }),
    value: sayToTrader({ text: isReturnable ? 'yes' : 'no', ...reader }),
    riskType: isReturnable ? 'safe' : 'risk',
  },
  ...(taken && {
    transferTax: {
      content: sayToTrader({ text: 'transferTax', ...reader }),
      value: `${writeFigure(taken.times(100).decimalPlaces(2), reader)}%`,
      riskType: taken.gt(0) ? 'caution' : 'safe',
    },
  }),
})

export const fetchMarketTokenSecurity: Call<'fetchMarketTokenSecurity'> = async ({
  input,
  chains,
  locale,
  figureLocale,
}) => {
  // Entries that are no records are dropped, and an input without a list gives an empty answer.
  const asked = Array.isArray(input.tokenAddressList) ? input.tokenAddressList.filter(isRecord) : []
  const found = asked.map(async (place): Promise<[string, TokenSecurityData][]> => {
    const { served, exchange } = await openExchange({ input: place, chains, field: 'chainId' })
    const token = await readToken({ chain: served, value: place.contractAddress })
    const trial = await exchange.market.tryTransfer(token)
    // A token without a trial is left out, so a missing key means unknown. If one place throws,
    // the whole answer fails.
    return trial ? [[token, describeTrial(trial, { locale, figureLocale })]] : []
  })
  return Object.fromEntries((await Promise.all(found)).flat())
}
