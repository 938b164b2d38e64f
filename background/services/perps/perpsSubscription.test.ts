/*
 * Runs the perps subscription service against an exchange simulated in memory, with fake timers.
 * The real client library opens the simulated sockets, which log the orders they get and can be
 * cut off, silenced or made to refuse one type of feed. Starting a test brings the service up and
 * then empties the log and the reload count, so that only what follows is counted. Atoms and the
 * event bus outlive a test, so the hooks set them back, and each test pauses the service before it
 * ends.
 */
import { SubscriptionClient, WebSocketTransport } from '@nktkas/hyperliquid'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import {
  perpsActiveAccountAtom,
  perpsActiveAssetAtom,
  perpsActiveOrderBookOptionsAtom,
  perpsNetworkStatusAtom,
} from '@background/states/atoms/perps'
import { createTestBackground } from '@background/testing/createTestBackground'
import type { AppEventPayloads } from '@shared/eventBus/AppEventPayloads'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

const user = `0x${'ab'.repeat(20)}`
const account = { indexedAccountId: null, accountId: 'a', accountAddress: user, deriveType: 'default' }
const fill = { coin: 'ETH', time: 5, px: '2000', sz: '1' }

type Subscription = { type: string; [param: string]: unknown }
type Order = { method: string; subscription: Subscription }

/** The exchange's end of the line, which may be down, or silent as after a cut cable. */
const createLine = () => {
  // The sockets read these switches whenever they act, so a test can flip them in the middle of a
  // connection.
  const line = {
    isUp: true,
    isSilent: false,
    refused: '',
    sockets: [] as LineSocket[],
    orders: [] as string[],
  }

  class LineSocket extends EventTarget {
    /**
     * Numbered as in WebSocket: 0 is connecting, 1 open, 3 closed.
     */
    readyState = 0
    constructor() {
      super()
      line.sockets.push(this)
      // Opening waits for a timer, which leaves time to attach listeners. Whether the line is up
      // is looked at only then.
      setTimeout(() => {
        if (!line.isUp) return this.close()
        this.readyState = 1
        this.dispatchEvent(new Event('open'))
      })
    }
    send(text: string) {
      // The socket stays open, but pings get no answer either, and nothing is logged.
      if (line.isSilent) return
      const { method, subscription }: Order = JSON.parse(text)
      // Answered before the log, so that takeOrders shows subscribing and unsubscribing only.
      if (method === 'ping') return this.tell('pong', undefined)
      line.orders.push(`${method} ${subscription.type} ${subscription.coin ?? ''}`.trim())
      // A refused order has been logged by now, so it counts as asked for.
      if (method === 'subscribe' && subscription.type === line.refused) {
        return this.tell('error', `Invalid subscription ${JSON.stringify(subscription)}`)
      }
      this.tell('subscriptionResponse', { method, subscription })
    }
    tell(channel: string, data: unknown) {
      const message = new MessageEvent('message', { data: JSON.stringify({ channel, data }) })
      // The reply comes after send has returned, as it would from a real socket.
      queueMicrotask(() => this.dispatchEvent(message))
    }
    close() {
      // A second close must not tell the listeners again.
      if (this.readyState === 3) return
      this.readyState = 3
      this.dispatchEvent(new Event('close'))
    }
  }

  // Empties the log, so each call shows what came since the last. Sorting frees the tests from the
  // order in which feeds are asked for, but also hides it.
  const takeOrders = () => line.orders.splice(0).toSorted()
  const tell = async (channel: string, data: unknown) => {
    // Speaks through the newest socket, then lets the handlers run before the test goes on.
    line.sockets.at(-1)?.tell(channel, data)
    await vi.advanceTimersByTimeAsync(0)
  }
  const createFeedClient = async () => {
    // What the library uses of a socket.
    const Socket = LineSocket as unknown as typeof WebSocket
    const reconnect = { WebSocket: Socket, maxRetries: Infinity }
    // The library reconnects without limit but doesn't bring feeds back, so whatever is subscribed
    // again after a gap is the service's doing. A request without an answer fails after 50 ms.
    const transport = new WebSocketTransport({
      url: 'ws://exchange',
      timeout: 50,
      resubscribe: false,
      reconnect,
    })
    return { client: new SubscriptionClient({ transport }), transport }
  }
  // This returns the very object the sockets read; a copy would make the switches useless.
  return Object.assign(line, { takeOrders, tell, createFeedClient })
}

const chooseCoin = async (coin: string) => {
  await perpsActiveAssetAtom.set({ coin, assetId: 1 })
  await perpsActiveOrderBookOptionsAtom.set({ coin, assetId: 1, nSigFigs: 5, mantissa: null })
}

/**
 * Sorted as takeOrders sorts. These are the feeds for a coin and a user, without ledger updates.
 */
const all = [
  'subscribe activeAssetCtx ETH',
  'subscribe activeAssetData ETH',
  'subscribe allMids',
  'subscribe candle ETH',
  'subscribe l2Book ETH',
  'subscribe userFills',
  'subscribe webData2',
]

const soon = { timeout: 10_000 }

let heard: string[] = []
const noteData = ({ subType }: AppEventPayloads[EAppEventBusNames.HyperliquidDataUpdate]) =>
  void heard.push(subType)

async function start() {
  const line = createLine()
  const { serviceHyperliquid, serviceHyperliquidSubscription: service } = createTestBackground().backgroundApi
  // Must come before the first update, which opens the line.
  service.createFeedClient = line.createFeedClient
  const append = vi.spyOn(serviceHyperliquid, 'appendTradesHistory').mockResolvedValue()
  const reload = vi.spyOn(serviceHyperliquid, 'reloadTradesHistory').mockResolvedValue()
  await service.updateSubscriptions()
  await vi.advanceTimersByTimeAsync(2000)
  expect(line.takeOrders()).toEqual(all)
  expect(await service.getSubscriptionStatus()).toMatchObject({ isConnected: true })
  reload.mockClear()
  return { line, service, append, reload }
}

beforeEach(async () => {
  vi.useFakeTimers()
  heard = []
  appEventBus.on(EAppEventBusNames.HyperliquidDataUpdate, noteData)
  await perpsActiveAccountAtom.set(account)
  await chooseCoin('ETH')
})
afterEach(async () => {
  appEventBus.off(EAppEventBusNames.HyperliquidDataUpdate, noteData)
  vi.useRealTimers()
  await perpsActiveAccountAtom.set({ ...account, accountId: null, accountAddress: null })
  await chooseCoin('')
})

// Three updates in a row must lead to one set of orders. Prices, account data and fills don't
// depend on the coin, so their feeds stay as they are.
it('moves to another coin with one update, and brings back feeds and missed trades after a gap', async () => {
  const { line, service, append, reload } = await start()
  await chooseCoin('GOLD')
  for (let call = 0; call < 3; call += 1) await service.updateSubscriptions()
  await vi.advanceTimersByTimeAsync(400)
  const moved = ['activeAssetCtx', 'activeAssetData', 'candle', 'l2Book']
  expect(line.takeOrders()).toEqual([
    ...moved.map((type) => `subscribe ${type} GOLD`),
    ...moved.map((type) => `unsubscribe ${type} ETH`),
  ])
  // A snapshot goes out on the event bus but isn't appended to the history; hence two events are
  // heard and one append is made.
  await line.tell('userFills', { user, fills: [fill], isSnapshot: true })
  expect(append).not.toHaveBeenCalled()
  await line.tell('userFills', { user, fills: [fill] })
  expect(append).toHaveBeenCalledExactlyOnceWith([fill], user)
  expect(heard).toEqual(['userFills', 'userFills'])
  expect(await perpsNetworkStatusAtom.get()).toMatchObject({ connected: true })

  // No update is asked for after this, yet the orders after the gap must name ETH.
  await chooseCoin('ETH')
  line.isUp = false
  line.sockets.at(-1)?.close()
  await vi.advanceTimersByTimeAsync(0)
  expect(await perpsNetworkStatusAtom.get()).toMatchObject({ connected: false, isLost: true })
  await vi.advanceTimersByTimeAsync(20_000)
  // Missed trades are read only once the line is back, and then just once.
  expect(reload).not.toHaveBeenCalled()
  line.isUp = true
  await vi.advanceTimersByTimeAsync(12_000)
  expect(await service.getSubscriptionStatus()).toMatchObject({ isConnected: true })
  expect(line.takeOrders()).toEqual(all)
  expect(reload).toHaveBeenCalledTimes(1)
  await service.pauseSubscriptions()
})

it('finds a line that is dead but open, and one that is only quiet alive', async () => {
  const { line, service, reload } = await start()
  // Five minutes without data, but with pings answered, must not cost the connection.
  await vi.advanceTimersByTimeAsync(300_000)
  expect(line.sockets).toHaveLength(1)
  // The phone sleeps, and with it all timers.
  vi.setSystemTime(Date.now() + 3_600_000)
  await vi.advanceTimersByTimeAsync(3000)
  expect(line.sockets).toHaveLength(2)
  line.isSilent = true
  await vi.advanceTimersByTimeAsync(61_000)
  const { length } = line.sockets
  expect(length).toBeGreaterThan(2)
  // The next one opens, but no feed is agreed to: the exchange is still starting.
  await vi.waitFor(() => expect(line.sockets.length).toBeGreaterThan(length), soon)
  line.isSilent = false
  await vi.waitFor(() => expect(reload).toHaveBeenCalled(), soon)
  // Compared as sets, since several sockets may have asked for the same feed.
  expect(new Set(line.takeOrders())).toEqual(new Set(all))
  await service.pauseSubscriptions()
  await vi.advanceTimersByTimeAsync(60_000)
  // Pausing must also end the reconnecting: a minute later none of the sockets made may be left
  // open.
  expect(line.sockets.filter(({ readyState }) => readyState !== 3)).toEqual([])
})

it('asks again for a feed that was refused, so that old positions don’t pass for live ones', async () => {
  const { line, service } = await start()
  line.refused = 'webData2'
  const refreshed = service.refreshAllPerpsData()
  await vi.advanceTimersByTimeAsync(5000)
  await refreshed
  expect(line.sockets).toHaveLength(1)
  line.refused = ''
  line.takeOrders()
  // The retry takes a new socket and asks for everything on it, not just for the feed that was
  // refused.
  await vi.advanceTimersByTimeAsync(10_000)
  expect(line.sockets).toHaveLength(2)
  expect(line.takeOrders()).toEqual(all)
  await service.pauseSubscriptions()
})

it('asks less and less often for a feed that stays refused, until all are accepted', async () => {
  const { line, service } = await start()
  // Each retry opens a new socket, so counting sockets counts retries.
  const countRetries = async (ms: number) => {
    const { length } = line.sockets
    await vi.advanceTimersByTimeAsync(ms)
    return line.sockets.length - length
  }
  line.refused = 'l2Book'
  await chooseCoin('GONE')
  await service.updateSubscriptions()
  // After 10, 20, 40, 80 and 160 seconds, then every 3 minutes.
  expect(await countRetries(330_000)).toBe(5)
  // Shows that the waits stop growing: had they doubled on to 320 and 640 seconds, only two
  // retries would fit in here.
  expect(await countRetries(1_800_000)).toBe(9)
  // Who refreshes needn't wait.
  const { length } = line.sockets
  const refreshed = service.refreshAllPerpsData()
  await vi.advanceTimersByTimeAsync(5000)
  await refreshed
  expect(line.sockets).toHaveLength(length + 1)

  line.refused = ''
  await chooseCoin('ETH')
  await service.updateSubscriptions()
  await vi.advanceTimersByTimeAsync(5000)
  line.refused = 'l2Book'
  await chooseCoin('GONE')
  await service.updateSubscriptions()
  // Once all feeds were accepted the waits start over at 10 seconds; the next, of 20, ends after
  // these 15.
  expect(await countRetries(15_000)).toBe(1)
  await service.pauseSubscriptions()
})

it('keeps still while nobody looks, and catches up afterwards', async () => {
  const { line, service, append, reload } = await start()
  await service.disableSubscriptionsHandler()
  for (const price of ['1', '2']) await line.tell('allMids', { mids: { ETH: price } })
  // This fill is neither told nor appended later. The feed is renewed instead, and the history is
  // read again once.
  await line.tell('userFills', { user, fills: [fill] })
  expect(heard).toEqual([])
  const lastMessageAt = Date.now()
  vi.setSystemTime(lastMessageAt + 20_000)
  await service.enableSubscriptionsHandler()
  // What was heard then isn't news.
  expect(await perpsNetworkStatusAtom.get()).toMatchObject({ lastMessageAt })
  await vi.advanceTimersByTimeAsync(1000)
  // Two prices came in the meantime, but one event is enough to catch up.
  expect(heard).toEqual(['allMids'])
  expect(line.takeOrders()).toEqual(['subscribe userFills', 'unsubscribe userFills'])
  expect(append).not.toHaveBeenCalled()
  expect(reload).toHaveBeenCalledTimes(1)
  await service.pauseSubscriptions()
})

it('takes prices for fresh also after the clock was set back', async () => {
  const { line, service } = await start()
  await line.tell('allMids', { mids: { ETH: '1' } })
  // The second price now bears an earlier time than the first. Keeping the later of the two would
  // leave the status an hour ahead of the clock.
  vi.setSystemTime(Date.now() - 3_600_000)
  await line.tell('allMids', { mids: { ETH: '2' } })
  expect(await perpsNetworkStatusAtom.get()).toMatchObject({ lastMessageAt: Date.now() })
  await service.pauseSubscriptions()
})
