import type { ISubscription, SubscriptionClient, WebSocketTransport } from '@nktkas/hyperliquid'
import { HYPERLIQUID_NETWORK_INACTIVE_TIMEOUT_MS } from '@shared/constants/perps'
import { ESubscriptionType } from '@shared/types/perpsFeed'
import { subscribeToFeed } from './perpsFeeds'
import type { PerpsFeedMessage, PerpsSubscriptionSpec } from './perpsFeeds'

/** Timers stand still while a phone sleeps: a long one would find a dead line only long after it has woken. */
const CHECK_MS = 2000
const RETRY_PAUSE_MS = 10_000
const LONGEST_RETRY_PAUSE_MS = 180_000

type OpenFeed = {
  spec: PerpsSubscriptionSpec
  /** Missing until the exchange has agreed. */
  subscription?: ISubscription
  /** Of a refused one. */
  retryAt?: number
  createdAt: number
  lastActivity: number
  latest?: PerpsFeedMessage
}

type PerpsConnectionHandlers = {
  createClient: () => Promise<{ client: SubscriptionClient; transport: WebSocketTransport }>
  onOpen: () => void
  /** All feeds are gone; it opens again by itself. */
  onClose: () => void
  onMessage: (message: PerpsFeedMessage) => void
  /** What happened before may have been missed. */
  onFeedOpen: (type: ESubscriptionType) => void
  /** Nothing will come any more: it takes another one. */
  onDead: () => void
  /** By feed: how long it waited after its last refusal. Outlives the connection, which each retry ends. */
  retryPauses: Map<string, number>
}

/** A socket to the exchange and the feeds that come over it. After `end` it tells nothing more. */
export class PerpsConnection {
  /** When the exchange said something last. */
  lastHeardAt = 0
  private readonly handlers: PerpsConnectionHandlers
  private readonly feeds = new Map<string, OpenFeed>()
  private socket: { client: SubscriptionClient; transport: WebSocketTransport } | undefined
  private isEnded = false
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(handlers: PerpsConnectionHandlers) {
    this.handlers = handlers
    void this.start()
  }

  isOpen(): boolean {
    const socket = this.socket?.transport.socket
    return socket !== undefined && socket.readyState === socket.OPEN
  }

  hasRefusedFeeds(): boolean {
    return [...this.feeds.values()].some(({ retryAt }) => retryAt !== undefined)
  }

  /** Closes what isn't among them, and opens what is missing. */
  setFeeds(specs: Record<string, PerpsSubscriptionSpec>): void {
    if (!this.isOpen()) return
    for (const key of this.feeds.keys()) if (!(key in specs)) this.closeFeed(key)
    for (const spec of Object.values(specs)) if (!this.feeds.has(spec.key)) void this.openFeed(spec)
  }

  /** Begins feeds anew, so that the exchange sends all it has. */
  renewFeeds(types: ReadonlySet<ESubscriptionType> = new Set(Object.values(ESubscriptionType))): void {
    if (!this.isOpen()) return
    const feeds = [...this.feeds.values()].filter(
      ({ spec, retryAt }) => retryAt === undefined && types.has(spec.type),
    )
    for (const { spec } of feeds) {
      this.closeFeed(spec.key)
      void this.openFeed(spec)
    }
  }

  listActiveFeeds() {
    return [...this.feeds.values()]
      .filter(({ subscription }) => subscription)
      .map(({ spec, createdAt, lastActivity }) => ({
        key: spec.key,
        type: spec.type,
        createdAt,
        lastActivity,
        isActive: true,
      }))
  }

  /** The last one of each feed. */
  listLatestMessages(): PerpsFeedMessage[] {
    return [...this.feeds.values()].flatMap(({ latest }) => latest ?? [])
  }

  end(): void {
    this.isEnded = true
    this.forgetFeeds()
    // Nobody waits for the other side, which may be long gone.
    this.socket?.transport.socket.close()
  }

  private async start(): Promise<void> {
    try {
      this.socket = await this.handlers.createClient()
    } catch {
      if (!this.isEnded) this.timer = setTimeout(() => void this.start(), RETRY_PAUSE_MS)
      return
    }
    const { socket } = this.socket.transport
    if (this.isEnded) {
      socket.close()
      return
    }
    const listen = (event: 'open' | 'close' | 'message', react: () => void) =>
      socket.addEventListener(event, () => {
        if (!this.isEnded) react()
      })
    listen('message', () => {
      this.lastHeardAt = Date.now()
    })
    listen('open', this.handleOpen)
    listen('close', () => {
      this.forgetFeeds()
      this.handlers.onClose()
    })
    if (this.isOpen()) this.handleOpen()
  }

  private readonly handleOpen = (): void => {
    this.lastHeardAt = Date.now()
    this.watchLine()
    this.handlers.onOpen()
  }

  /** A socket whose other side has vanished may stay open for many minutes. */
  private watchLine(): void {
    clearTimeout(this.timer)
    const left = this.lastHeardAt + HYPERLIQUID_NETWORK_INACTIVE_TIMEOUT_MS - Date.now()
    const feeds = [...this.feeds.values()]
    if (feeds.length > 0 && feeds.every(({ subscription }) => subscription)) this.handlers.retryPauses.clear()
    // A refused feed's last message would pass for live, and the library refuses it until the socket closes.
    const isRetryDue = feeds.some(({ retryAt = Infinity }) => retryAt <= Date.now())
    // More is left only where the clock was set back, and then nobody knows how long.
    const isAlive = left > 0 && left <= HYPERLIQUID_NETWORK_INACTIVE_TIMEOUT_MS
    if (isAlive && !isRetryDue) this.timer = setTimeout(() => this.watchLine(), Math.min(left, CHECK_MS))
    else this.handlers.onDead()
  }

  private forgetFeeds(): void {
    clearTimeout(this.timer)
    this.feeds.clear()
  }

  private closeFeed(key: string): void {
    const feed = this.feeds.get(key)
    this.feeds.delete(key)
    if (feed?.subscription) void unsubscribe(feed.subscription)
  }

  private async openFeed(spec: PerpsSubscriptionSpec): Promise<void> {
    if (!this.socket) return
    const feed: OpenFeed = { spec, createdAt: Date.now(), lastActivity: Date.now() }
    this.feeds.set(spec.key, feed)
    const isWanted = () => this.feeds.get(spec.key) === feed
    const tell = (message: PerpsFeedMessage) => {
      if (!isWanted()) return
      feed.lastActivity = Date.now()
      feed.latest = message
      this.handlers.onMessage(message)
    }
    try {
      const subscription = await subscribeToFeed({ client: this.socket.client, feed: spec, tell })
      if (!isWanted()) {
        await unsubscribe(subscription)
        return
      }
      feed.subscription = subscription
    } catch (error) {
      // A closed socket has told so itself.
      if (!isWanted() || !this.isOpen()) return
      if (checkIsTimeout(error)) this.handlers.onDead()
      else feed.retryAt = Date.now() + this.lengthenRetryPause(spec.key)
      return
    }
    this.handlers.onFeedOpen(spec.type)
  }

  /** The exchange may refuse a feed for good, and each retry interrupts all others. */
  private lengthenRetryPause(key: string): number {
    const { retryPauses } = this.handlers
    const last = retryPauses.get(key)
    const pause = last ? Math.min(2 * last, LONGEST_RETRY_PAUSE_MS) : RETRY_PAUSE_MS
    retryPauses.set(key, pause)
    return pause
  }
}

/** By then the library has forgotten the feed, whatever the exchange answers. */
const unsubscribe = (subscription: ISubscription) => subscription.unsubscribe().catch(() => {})

const checkIsTimeout = (error: unknown) =>
  error instanceof Error && error.cause instanceof Error && error.cause.name === 'TimeoutError'
