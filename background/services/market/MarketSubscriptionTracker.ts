import type { EChannel } from '@shared/enums/marketStream'
import { normalizeTokenContractAddress } from '@shared/tokens/tokenKeys'
import type { MarketStreamRequest } from '@shared/types/marketStream'

export type MarketStream = { channel: EChannel; networkId: string; tokenAddress: string }

type Subscription = {
  /** The first subscriber's: the server knows the stream by it. */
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

  hasSubscription(stream: MarketStream): boolean {
    return this.subscriptions.has(keyOf(stream))
  }

  listRequests(): MarketStreamRequest[] {
    return [...this.subscriptions.values()].map(({ request }) => request)
  }

  addSubscription(request: MarketStreamRequest): void {
    const key = keyOf(request)
    const known = this.subscriptions.get(key)
    if (known) known.subscribers += 1
    else this.subscriptions.set(key, { request, subscribers: 1, tradeIds: [], dataCount: 0 })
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
