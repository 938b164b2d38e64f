import type { EChannel } from '@shared/enums/marketStream'
import { normalizeTokenContractAddress } from '@shared/tokens/tokenKeys'
import type { MarketStreamRequest } from '@shared/types/marketStream'

export type MarketStream = { channel: EChannel; networkId: string; tokenAddress: string }

type Subscription = {
  /** The server knows the stream by it: the first subscriber's in the user's currency. */
  request: MarketStreamRequest
  subscribers: number
  /** The newest first. */
  tradeIds: string[]
  dataCount: number
}

/** More than the server sends again to who comes back. */
const keptTradeIds = 500

const keyOf = ({ channel, networkId, tokenAddress }: MarketStream) =>
  [channel, networkId, normalizeTokenContractAddress({ networkId, contractAddress: tokenAddress })].join(' ')

/** Who follows which token, and what has come of it. */
export class MarketSubscriptionTracker {
  private readonly subscriptions = new Map<string, Subscription>()

  /** Figures in another currency than the user's are nobody's. */
  hasSubscription(stream: MarketStream & Pick<MarketStreamRequest, 'currencyCode'>): boolean {
    return this.subscriptions.get(keyOf(stream))?.request.currencyCode === stream.currencyCode
  }

  listRequests(): MarketStreamRequest[] {
    return [...this.subscriptions.values()].map(({ request }) => request)
  }

  /** Gives what the server was asked for until now. Another currency means that the user has changed it: all begins anew. */
  addSubscription(request: MarketStreamRequest): MarketStreamRequest | undefined {
    const key = keyOf(request)
    const known = this.subscriptions.get(key)
    const subscribers = (known?.subscribers ?? 0) + 1
    if (known?.request.currencyCode === request.currencyCode) known.subscribers = subscribers
    else this.subscriptions.set(key, { request, subscribers, tradeIds: [], dataCount: 0 })
    return known?.request
  }

  /** What the server has to hear, once the last one has left. */
  removeSubscription(stream: MarketStream): MarketStreamRequest | undefined {
    const key = keyOf(stream)
    const known = this.subscriptions.get(key)
    if (!known) return undefined
    known.subscribers -= 1
    if (known.subscribers > 0) return undefined
    this.subscriptions.delete(key)
    return known.request
  }

  countData(stream: MarketStream): void {
    const known = this.subscriptions.get(keyOf(stream))
    if (known) known.dataCount += 1
  }

  /** How many messages have come since it was cleared last. */
  getDataCount(stream: MarketStream): number {
    return this.subscriptions.get(keyOf(stream))?.dataCount ?? 0
  }

  clearDataCount(stream: MarketStream): void {
    const known = this.subscriptions.get(keyOf(stream))
    if (known) known.dataCount = 0
  }

  /** Those that haven't come before. */
  takeNewTrades<Trade extends { id: string }>(stream: MarketStream, trades: Trade[]): Trade[] {
    const known = this.subscriptions.get(keyOf(stream))
    if (!known) return []
    const news = trades.filter(({ id }) => !known.tradeIds.includes(id))
    known.tradeIds = [...news.map(({ id }) => id), ...known.tradeIds].slice(0, keptTradeIds)
    return news
  }

  clear(): void {
    this.subscriptions.clear()
  }
}
