import type { SignedOrder } from '@background/dbs/simple/entities/SimpleDbEntitySignedOrders'
import { ESwapLimitOrderStatus, ESwapQuoteKind } from '@shared/enums/swap'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { reorgMs } from '../../journal/rowChanges'
import { isOpenOrder } from './isOpenOrder'

const { CANCELLED, EXPIRED, FULFILLED, OPEN, PARTIALLY_FILLED } = ESwapLimitOrderStatus

/** The contract counts so much for an order that its owner has ended there. */
const endedOnChain = 2n ** 256n - 1n

/** Clocks differ a little. */
const patienceMs = getTimeDurationMs({ minute: 5 })

type Question = {
  signed: SignedOrder
  /** As the exchange's contract counts it. */
  filled: bigint
  /** As the server lists it: null if it doesn't, undefined if it wasn't asked or didn't answer. */
  listed: SwapLimitOrder | null | undefined
}

/**
 * What became of an order that was signed here. On the server's word alone it is neither filled nor cancelled: the user
 * would place another one, and pay for both.
 */
export function judgeOrder({
  signed,
  filled,
  listed,
  now,
}: Question & { now: number }): Pick<SignedOrder, 'order' | 'filledAt' | 'isOver'> {
  const { order } = signed
  const { kind, fromAmount, toAmount, expiredAt } = order
  const isFilled = filled >= BigInt(kind === ESwapQuoteKind.BUY ? toAmount : fromAmount)
  const filledAt = isFilled ? (signed.filledAt ?? now) : undefined
  const toldStatus = listed === null ? CANCELLED : (listed ?? order).status
  const isCancelled = signed.hasAnsweredEnd && toldStatus === CANCELLED
  const isOver = now > expiredAt + patienceMs
  const hasExpired = isOver || (now > expiredAt && listed && !isOpenOrder(listed))

  const judge = () => {
    if (filled === endedOnChain) return CANCELLED
    if (isFilled) return FULFILLED
    if (isCancelled) return CANCELLED
    if (!hasExpired) return OPEN
    return filled > 0n ? PARTIALLY_FILLED : EXPIRED
  }
  return {
    order: {
      ...order,
      ...(filled !== endedOnChain && countTraded({ signed, filled, listed })),
      status: judge(),
      isUnlisted: listed === undefined ? order.isUnlisted : toldStatus === CANCELLED,
      orderSupportUrl: listed?.orderSupportUrl ?? order.orderSupportUrl,
      totalFee: listed?.totalFee ?? order.totalFee,
    },
    filledAt,
    // Who fills it may tell only later for how much, and the newest blocks may be taken back.
    isOver: isOver || (listed?.status === FULFILLED && now - (filledAt ?? now) > reorgMs),
  }
}

/** The contract counts one side. Of the other, the server's figure is taken unless it is worse than the price. */
function countTraded({
  signed: { order },
  filled,
  listed,
}: Question): Pick<SwapLimitOrder, 'executedSellAmount' | 'executedBuyAmount'> {
  const [from, to] = [BigInt(order.fromAmount), BigInt(order.toAmount)]
  if (order.kind === ESwapQuoteKind.BUY) {
    const most = (filled * from) / (to || 1n)
    const told = readUnits(listed?.executedSellAmount)
    return {
      executedBuyAmount: String(filled),
      executedSellAmount: String(told && told < most ? told : most),
    }
  }
  const least = (filled * to) / (from || 1n)
  const told = readUnits(listed?.executedBuyAmount)
  return { executedSellAmount: String(filled), executedBuyAmount: String(told > least ? told : least) }
}

const readUnits = (text = ''): bigint => (/^\d+$/.test(text) ? BigInt(text) : 0n)
