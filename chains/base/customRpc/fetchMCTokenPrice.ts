/*
 * Asks the market over HTTP for the MC/USDT pair and gives its price as text and its change as a
 * number. The currency setting is checked before the request, and whatever throws on the way, such
 * as a reply that isn't JSON, ends as undefined.
 */
import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import { MC_MARKET_URL } from '@shared/constants/buildSettings'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { requestHelper } from '@shared/request/requestHelper'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'

const readNumber = (value: unknown) =>
  toDecimalOr(0, typeof value === 'string' || typeof value === 'number' ? value : 0)

/** What the coin of the preset network without server data is worth; nothing when the market doesn't tell. */
export async function fetchMCTokenPrice(): Promise<{ price: string; price24h: number } | undefined> {
  try {
    // The market tells it in dollars only.
    const { currencyInfo } = await requestHelper.getSettingsPersistAtom()
    // Without a stored currency the dollar is assumed.
    if (currencyInfo && currencyInfo.id !== 'usd') return undefined
    const reply = await platform.requests.send({
      url: `${MC_MARKET_URL}/market/symbol-thumb`,
      timeoutMs: getTimeDurationMs({ seconds: 5 }),
    })
    // Any status but 200 leaves false here, which the array check below turns away.
    const pairs: unknown = reply.status === 200 && JSON.parse(replyText(reply))
    if (!Array.isArray(pairs)) return undefined
    const pair = pairs.filter(isPlainObject).find(({ symbol }) => symbol === 'MC/USDT')
    if (!pair) return undefined
    const { close, usdRate, chg } = pair
    // A chg of 0.05 becomes 5, and one that is missing becomes 0.
    return { price: readNumber(close ?? usdRate).toFixed(), price24h: readNumber(chg).times(100).toNumber() }
  } catch {
    return undefined
  }
}
