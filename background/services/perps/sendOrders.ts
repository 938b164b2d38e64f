/*
 * Places orders and finds out what became of them even when the exchange's answer is lost. Each
 * order gets an id of its own before the single sending; only a failure without an answer leads on
 * to looking the orders up by these ids. Both ways end alike: a success response if all were
 * accepted, an error if one was refused.
 */
import type { ExchangeClient, InfoClient, OrderParameters, OrderSuccessResponse } from '@nktkas/hyperliquid'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'
import { convertFailure, createUnknownOutcome, isWithoutAnswer } from './convertHyperLiquidResponse'
import { createStatusesError, readStatuses } from './judgeStatuses'
import { lookForOutcome } from './lookForOutcome'
import { toHex } from './toHex'

type Accepted = OrderSuccessResponse['response']['data']['statuses'][number]
type Status = Accepted | { error: string }
type Owner = { info: InfoClient; accountAddress: string }

/** In the exchange's words. */
const neverPlaced = { error: 'Order was never placed.' }

const createId = () => toHex(bytesHelpers.bytesToHex(crypto.getRandomValues(new Uint8Array(16))))

/**
 * The string check must come first, as the in operator throws on a string.
 */
const isAccepted = (status: Status): status is Accepted => typeof status === 'string' || !('error' in status)

async function findStatus({
  info,
  accountAddress,
  cloid,
  sentAt,
}: Owner & { cloid: `0x${string}`; sentAt: number }): Promise<Status | undefined> {
  const user = toHex(accountAddress)
  const found = await info.orderStatus({ user, oid: cloid })
  if (found.status === 'unknownOid') return undefined
  const {
    order: { oid, isTrigger },
    status,
  } = found.order
  // The exchange's clock may be behind.
  const fills = (await info.userFillsByTime({ user, startTime: sentAt - 60_000 })).filter(
    (fill) => fill.oid === oid,
  )
  // Fills count before the status, so an order that was partly filled and then canceled is told as
  // filled, with the size that was traded. The price is weighted by size: 1 at 2000 and 3 at 2100
  // make 8300 / 4 = 2075.
  if (fills.length > 0) {
    const size = fills.reduce((sum, { sz }) => sum.plus(sz), toDecimal(0))
    const value = fills.reduce((sum, { px, sz }) => sum.plus(toDecimal(px).times(sz)), toDecimal(0))
    return { filled: { oid, totalSz: size.toFixed(), avgPx: value.div(size).toFixed() } }
  }
  if (status === 'open' || status === 'triggered')
    return isTrigger ? 'waitingForTrigger' : { resting: { oid } }
  // Size and price come from the fills alone, so without them there is no result to give yet.
  if (status === 'filled') throw new Error('Its fill is still to be told')
  return { error: status }
}

/** Sends them once. When the answer is lost, the exchange is asked what became of them, by the ids given here. */
export async function sendOrders({
  client,
  orders,
  ...request
}: Owner & OrderParameters & { client: ExchangeClient }): Promise<OrderSuccessResponse> {
  const { info, accountAddress, ...parameters } = request
  const sentAt = Date.now()
  const marked = orders.map((order) => ({ ...order, c: createId() }))
  try {
    return await client.order({ ...parameters, orders: marked })
  } catch (error) {
    // Only a failure without an answer gets past these checks; one that the exchange did answer
    // needs no looking up.
    const told = readStatuses(error)
    if (told) throw await createStatusesError(told)
    if (!isWithoutAnswer(error)) throw await convertFailure(error)
  }
  let isHandled = false
  const statuses = await lookForOutcome(async () => {
    const found = await Promise.all(
      marked.map(({ c }) => findStatus({ info, accountAddress, cloid: c, sentAt })),
    )
    const known = found.filter((status) => status !== undefined)
    // They are handled together: what still isn't there when asked once more was refused.
    if (known.length === marked.length || isHandled) return found.map((status) => status ?? neverPlaced)
    // With one of two orders found, the next look is the last: the other is then either found or
    // taken as never placed. While none is found, nothing is concluded.
    isHandled = known.length > 0
    return undefined
  })
  if (!statuses) throw createUnknownOutcome()
  const accepted = statuses.filter(isAccepted)
  if (accepted.length < statuses.length) throw await createStatusesError(statuses)
  return { status: 'ok', response: { type: 'order', data: { statuses: accepted } } }
}
