/*
 * Sends pages the trades or candles of the tokens they follow. Each socket has its own map of
 * subscriptions, filled and emptied by its messages. One timer serves all sockets: it looks at
 * every subscription, sends what is new since the last trade noted there, and sets itself again
 * after a pause. It rests when nobody follows anything, and the next message wakes it.
 */
import type { Socket } from 'socket.io'
import { EAppSocketEventNames, EChannel, EMessageType, EOperation } from '@shared/endpoints/serverEnums'
import type { MarketStreamMessage } from '@shared/types/marketStream'
import { isRecord } from '../../readFields'
import type { Home, Service } from '../Service'
import { buildCandles } from './buildCandles'
import { describeTrades } from './describeTrades'
import { readPlace } from './readPlace'

const pauseMs = 1000
/** What a page missed while it was away. */
const firstTrades = 50

type Subscription = {
  channel: string
  networkId: string
  tokenAddress: string
  chartType: string
  currencyCode: string
  /** The last trade that the page was told of. */
  lastId?: string
}

/** Nothing where it can't be read: nobody waits for an answer that could tell. */
const readSubscription = (value: unknown): Subscription | undefined => {
  // Chart type and currency may be left out, but one of the wrong type spoils the whole
  // subscription.
  if (!isRecord(value)) return undefined
  const { channel, networkId, tokenAddress, chartType = '1m', currencyCode = 'usd' } = value
  return typeof channel === 'string' &&
    typeof networkId === 'string' &&
    typeof tokenAddress === 'string' &&
    typeof chartType === 'string' &&
    typeof currencyCode === 'string'
    ? { channel, networkId, tokenAddress, chartType, currencyCode }
    : undefined
}

/**
 * Chart type and currency are not part of the key. Following the same token with another interval
 * therefore replaces the earlier subscription, and leaving needs neither of them.
 */
const keyOf = ({ channel, networkId, tokenAddress }: Subscription) =>
  [channel, networkId, tokenAddress].join(' ')

/** Tells pages of new trades and candles. It looks at the exchanges while somebody follows a token. */
export const createMarketStream = (home: Home): Required<Pick<Service, 'connect' | 'stop'>> => {
  const followed = new Map<Socket, Map<string, Subscription>>()
  let timer: ReturnType<typeof setTimeout> | undefined
  let looking: Promise<void> | undefined
  let isStopped = false

  const findNews = async (subscription: Subscription): Promise<MarketStreamMessage | undefined> => {
    const { channel, networkId, tokenAddress, chartType, currencyCode, lastId } = subscription
    const input = { networkId, tokenAddress }
    const place = await readPlace({ ...home, input, currency: currencyCode })
    const [book] = await place.exchange.market.readBooks([place.token])
    const trades = book?.trades ?? []
    const known = trades.findLastIndex(({ id }) => id === lastId)
    // A new page, or its last trade was taken back with its block.
    const news = known < 0 ? trades.slice(-firstTrades) : trades.slice(known + 1)
    // Without new trades there is no message, even if time has moved on to another candle.
    const first = news[0]
    if (!book || !first) return undefined
    const about = { networkId, tokenAddress, currencyCode }
    // Candles are built from all trades, not just the new ones, or the first candle would lack
    // what came before. If the new trade is at second 125 and candles last a minute, the one from
    // 120 is sent again whole. Both kinds of message have the newest first.
    const message: MarketStreamMessage =
      channel === EChannel.ohlcv
        ? {
            ...about,
            type: EMessageType.PRICE_DATA,
            chartType,
            data: buildCandles({
              trades,
              interval: chartType,
              from: first.time,
              to: book.now,
              dollar: place.dollar,
            }).toReversed(),
          }
        : {
            ...about,
            type: EMessageType.TXS_DATA,
            data: await describeTrades({ ...place, trades: news.toReversed() }),
          }
    // Noted only after the message is complete: if describing the trades fails, the next look
    // finds the same ones again.
    subscription.lastId = news.at(-1)?.id
    return message
  }

  const look = async () => {
    const all = [...followed].flatMap(([socket, subscriptions]) =>
      [...subscriptions].map(async ([key, subscription]) => {
        // Subscribing anew puts another object under the same key. Comparing the objects drops the
        // message meant for the old one.
        const message = await findNews(subscription)
        // The page may have left it meanwhile.
        if (message && subscriptions.get(key) === subscription) {
          socket.emit(EAppSocketEventNames.market, message)
        }
      }),
    )
    // One token's trouble is not the others', and it is looked at again.
    await Promise.allSettled(all)
  }

  const lookSoon = (afterMs: number) => {
    const isFollowed = [...followed.values()].some(({ size }) => size > 0)
    // The timer stays set until its look is over, so two looks never overlap. A page that
    // subscribes meanwhile waits for the next one.
    if (isStopped || timer || !isFollowed) return
    timer = setTimeout(() => {
      looking = look().then(() => {
        timer = undefined
        lookSoon(pauseMs)
      })
    }, afterMs)
  }

  return {
    connect: (socket) => {
      const subscriptions = new Map<string, Subscription>()
      followed.set(socket, subscriptions)
      socket.on('disconnect', () => void followed.delete(socket))
      socket.on(EAppSocketEventNames.market, (order: unknown) => {
        if (!isRecord(order) || !Array.isArray(order.args)) return
        for (const subscription of order.args.map(readSubscription)) {
          if (!subscription) continue
          // The new subscription has no lastId, so a page that subscribes again gets the latest
          // trades once more. Any other operation ends it.
          if (order.operation === EOperation.subscribe) subscriptions.set(keyOf(subscription), subscription)
          else subscriptions.delete(keyOf(subscription))
        }
        lookSoon(0)
      })
    },
    // Waits for a look that is under way. The flag has to be set first, as that look would
    // otherwise set the timer again when it ends.
    stop: async () => {
      isStopped = true
      clearTimeout(timer)
      await looking
    },
  }
}
