/*
 * Asks the market for its list of pairs and reads the price and the daily change from one of them.
 * Failures end in zeros instead of an error, so callers needn't catch.
 */
import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import { MC_MARKET_URL } from '@shared/constants/buildSettings'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'

type Price = { price: string; price24h: number }

/**
 * Other types count as 0 before they reach the parser.
 */
const readNumber = (value: unknown) =>
  toDecimalOr(0, typeof value === 'string' || typeof value === 'number' ? value : 0)

/** What the coin of the preset network without server data is worth; 0 when the market doesn't tell. */
export async function fetchMCTokenPrice(): Promise<Price> {
  try {
    const reply = await platform.requests.send({
      url: `${MC_MARKET_URL}/market/symbol-thumb`,
      timeoutMs: getTimeDurationMs({ seconds: 10 }),
    })
    // Another status gives an empty list, which ends like a missing pair.
    const pairs: unknown = reply.status === 200 ? JSON.parse(replyText(reply)) : []
    const pair =
      Array.isArray(pairs) && pairs.filter(isPlainObject).find(({ symbol }) => symbol === 'MC/USDT')
    if (!pair) return { price: '0', price24h: 0 }
    const { close, usdRate, chg } = pair
    // `usdRate` steps in only when `close` is null or missing, not when it is 0. A `chg` of 0.05
    // becomes 5 percent.
    return { price: readNumber(close ?? usdRate).toFixed(), price24h: readNumber(chg).times(100).toNumber() }
  } catch {
    return { price: '0', price24h: 0 }
  }
}
