import type { OrderSuccessResponse } from '@nktkas/hyperliquid'
import { readFields } from '@shared/helpers/readFields'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { extractHyperLiquidErrorResponse } from '@shared/logger/scopes/HyperLiquidScene'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { PerpsOrderStatus } from '@shared/perps/failures'
import type { CloseRequest, PerpsOrder } from './buildOrders'
import { createRefusal } from './convertHyperLiquidResponse'
import { hyperLiquidErrorResolver } from './hyperLiquidErrorResolver'
import { PerpsExchangeError } from './PerpsExchangeError'

type WithStatuses = { response: { data: { statuses: PerpsOrderStatus[] } } }

const hasStatuses = (reply: unknown): reply is WithStatuses =>
  Array.isArray(readFields(readFields(readFields(reply).response).data).statuses)

/** The client throws when one of several is refused, though the others went through: here is what came of each. */
export const readStatuses = (error: unknown): PerpsOrderStatus[] | undefined => {
  const reply = extractHyperLiquidErrorResponse(error)
  return hasStatuses(reply) ? reply.response.data.statuses : undefined
}

/** Says what went through and what didn't, so that nobody sends all of it again. */
export async function createStatusesError(statuses: PerpsOrderStatus[]): Promise<PerpsExchangeError> {
  const refusals = statuses
    .map((status) => readFields(status).error)
    .filter((text) => typeof text === 'string')
  const exchangeText = [...new Set(refusals)].join('\n')
  const done = statuses.length - refusals.length
  if (done === 0) return createRefusal(exchangeText)
  const notice = appLocale.intl.formatMessage(
    { id: ETranslations.perp_partly_refused_msg },
    { done, all: statuses.length, reason: await hyperLiquidErrorResolver.resolve(exchangeText) },
  )
  return new PerpsExchangeError({ outcome: 'partly', notice, exchangeText, statuses })
}

/** In a thin market there is less than was ordered. What doesn't wait for the rest must not pass for done. */
export function checkIsFilled(orders: PerpsOrder[], reply: OrderSuccessResponse): OrderSuccessResponse {
  const { statuses } = reply.response.data
  for (const [index, { s, t }] of orders.entries()) {
    const status = statuses[index]
    const isWaiting = !('limit' in t) || t.limit.tif !== 'Ioc'
    if (isWaiting || typeof status !== 'object' || !('filled' in status)) continue
    const { totalSz } = status.filled
    if (toDecimal(totalSz).gte(toDecimal(s))) continue
    const [done, all] = [totalSz, s].map((size) => formatWholeAmount(String(size)))
    const notice = appLocale.intl.formatMessage({ id: ETranslations.perp_partly_filled_msg }, { done, all })
    throw new PerpsExchangeError({ outcome: 'partly', notice, statuses })
  }
  return reply
}

/**
 * When the price runs away from a closing at the market price, the exchange keeps it as an order that waits: the position
 * is still open then, and whoever closes it has to know.
 */
export function checkIsClosed(closings: CloseRequest[], reply: OrderSuccessResponse): OrderSuccessResponse {
  const { statuses } = reply.response.data
  const isClosed = closings.every(({ limitPx, size }, index) => {
    const status = statuses[index]
    const isFilled = typeof status === 'object' && 'filled' in status
    return limitPx || (isFilled && toDecimal(status.filled.totalSz).gte(toDecimal(size)))
  })
  if (isClosed) return reply
  const notice = appLocale.intl.formatMessage({ id: ETranslations.perp_close_waiting_msg })
  throw new PerpsExchangeError({ outcome: 'partly', notice, statuses })
}
