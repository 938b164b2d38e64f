/*
 * Runs the whole path of live trades and candles: an exchange on a local chain, a device host that
 * serves its market, a socket.io client and the service under test. Trades are made by buying
 * gold, and the events on the app's bus are compared with the hashes of those purchases. The one
 * long test goes through its stages in order, and later ones rely on the subscriptions and
 * purchases of earlier ones.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Interface, MaxUint256, parseEther } from 'ethers'
import { io } from 'socket.io-client'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { appSocketPath } from '@platform/ports/hostProtocol'
import { EChannel, EMessageType } from '@shared/enums/marketStream'
import { EAppSocketEventNames } from '@shared/enums/notification'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { MarketStreamMessage, MarketStreamOrder } from '@shared/types/marketStream'
import { places } from '../../../device-host/chains/evm/exchange/places'
import { evmChain } from '../../../device-host/chains/evm/evmChain'
import { startDeviceHost } from '../../../device-host/startDeviceHost'
import type { RunningDeviceHost } from '../../../device-host/startDeviceHost'
import { startExchange } from '../../../tests/support/startExchange'
import type { Trader } from '../../../tests/support/startExchange'
import { NotificationProvider } from '../notification/provider/NotificationProvider'

const networkId = 'evm--31337'
const { wrappedCoin, dollar, gold, harbour } = places
const router = new Interface([
  'function swapExactETHForTokens(uint256 least, address[] path, address to, uint256 deadline) payable',
])

let folder: string
let exchange: Awaited<ReturnType<typeof startExchange>>
let trader: Trader
let host: RunningDeviceHost

/**
 * Port 0 lets the system pick a free one. The restart passes the first host's port instead, so
 * that the client's address stays valid, and it uses the same state folder.
 */
const startHost = (port: number) => {
  const chains = [evmChain({ nodeUrl: exchange.node._getConnection().url, hasExchange: true })]
  return startDeviceHost({ port, stateDir: join(folder, 'host'), pageDir: folder, chains })
}

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'market-stream-'))
  exchange = await startExchange({ stateDir: join(folder, 'chain') })
  await exchange.ask('fetchMarketBasicConfig', { configVersion: 2 })
  trader = await exchange.createTrader()
  host = await startHost(0)
})
afterAll(async () => {
  // The host works on the exchange's node, so it stops first. The folder goes last, because both
  // keep their state in it.
  await host.stop()
  await exchange.stop()
  await rm(folder, { recursive: true })
})

const buyGold = async () => {
  // The coin is swapped for dollars and those for gold. With 0 as the least amount and the
  // greatest possible deadline, neither limit can make the swap fail.
  const path = [wrappedCoin, dollar, gold]
  const data = router.encodeFunctionData('swapExactETHForTokens', [0, path, trader.address, MaxUint256])
  return (await trader.send({ to: harbour.router, value: parseEther('1'), data })).hash
}

const soon = { timeout: 20_000 }

it('brings each trade once to all who follow a token, also from a host that began anew', async () => {
  const socket = io(host.url, {
    path: appSocketPath,
    transports: ['websocket'],
    extraHeaders: { origin: host.url },
    reconnectionDelay: 50,
    // A function, because socket.io calls it for each connection: after the restart it reads the
    // new host's token from the variable.
    auth: (tell) => tell({ token: host.token, instanceId: 'a' }),
  })
  // The host is there before this test knows its new token.
  socket.on('connect_error', () => setTimeout(() => socket.connect(), 50))
  const orders: string[] = []
  // Notes orders as they leave, in the form "subscribe tokenTxs evm--31337", so that doubled or
  // missing ones show.
  socket.onAnyOutgoing((_event, { operation, args: [request] }: MarketStreamOrder) =>
    orders.push([operation, request.channel, request.networkId].join(' ')),
  )

  const { serviceMarketWS, serviceNotification } = createTestBackground().backgroundApi
  const provider = new NotificationProvider({
    options: { instanceId: 'a', disabledWebSocket: false, disabledMobilePush: true },
  })
  if (provider.webSocketProvider) {
    // The service gets the test's own socket, the one whose outgoing orders are noted.
    vi.spyOn(provider.webSocketProvider, 'getSocket').mockResolvedValue(socket)
  }
  vi.spyOn(serviceNotification, 'getNotificationProvider').mockResolvedValue(provider)
  const messages: MarketStreamMessage[] = []
  const note = (message: MarketStreamMessage) => void messages.push(message)
  appEventBus.on(EAppEventBusNames.MarketStreamUpdate, note)
  // A message has its newest trade first, so its hashes are turned round to compare them in the
  // order of purchase.
  const listTrades = () =>
    messages.flatMap((message) =>
      message.type === EMessageType.TXS_DATA ? message.data.map(({ hash }) => hash).toReversed() : [],
    )

  // Two pages, one of which writes the address its own way, and another network's coin.
  await serviceMarketWS.subscribeTokenTxs({ networkId, tokenAddress: gold })
  // The subscription above was made without a socket and goes out once there is a connection. The
  // second connect must change nothing.
  await serviceMarketWS.connect()
  await serviceMarketWS.connect()
  // All capitals but for the x of the prefix. To the tracker it is the same token, so the count
  // rises to two and no order goes out.
  await serviceMarketWS.subscribeTokenTxs({ networkId, tokenAddress: gold.toUpperCase().replace('X', 'x') })
  await serviceMarketWS.subscribeTokenTxs({ networkId: 'evm--1', tokenAddress: '' })
  await serviceMarketWS.subscribeOHLCV({ networkId, tokenAddress: gold })
  // Those before come, too: nothing is missed between a page's list and its first live trade.
  const { list } = await exchange.ask('fetchMarketTokenTransactions', { networkId, tokenAddress: gold })
  // The exchange lists the newest trade first, too. Turned round, the earlier trades come before
  // the purchase made here.
  const bought = [...list.map(({ hash }) => hash).toReversed(), await buyGold()]
  await vi.waitFor(() => expect(listTrades()).toEqual(bought), soon)
  const wanted = [`tokenTxs ${networkId}`, 'tokenTxs evm--1', `ohlcv ${networkId}`]
  // Three orders for four subscriptions. The check comes before the unreadable order below, which
  // the listener would note as well.
  expect(orders).toEqual(wanted.map((stream) => `subscribe ${stream}`))

  // What can't be read doesn't end the host.
  socket.emit(EAppSocketEventNames.market, { operation: 'subscribe', args: [{ channel: 1 }] })
  bought.push(await buyGold())
  await vi.waitFor(() => expect(listTrades()).toEqual(bought), soon)

  await host.stop()
  // Bought while no host is running. It has to arrive after the reconnection, when the service
  // subscribes again, and trades that are sent a second time must not show up twice.
  bought.push(await buyGold())
  host = await startHost(host.port)
  await vi.waitFor(() => expect(listTrades()).toEqual(bought), soon)
  bought.push(await buyGold())
  await vi.waitFor(() => expect(listTrades()).toEqual(bought), soon)

  const stream = { channel: EChannel.ohlcv, networkId, tokenAddress: gold }
  // Nothing has cleared the count, so this waits for at least three candle messages since the
  // subscription.
  await vi.waitFor(async () => expect(await serviceMarketWS.getDataCount(stream)).toBeGreaterThan(2), soon)
  const candles = messages.flatMap((message) =>
    message.type === EMessageType.PRICE_DATA ? message.data : [],
  )
  // One of the candles has to close at the price that the exchange itself gives. The empty object
  // covers an answer of null, on which destructuring would throw.
  const { price } = (await exchange.ask('fetchMarketTokenDetail', { networkId, tokenAddress: gold })) ?? {}
  expect(candles.map(({ c }) => c)).toContain(price)

  // The user has chosen another currency, and the page for the old one closes after the new one has opened.
  orders.length = messages.length = 0
  // The one follower in usd is carried over and makes two in eur. The unsubscribe that follows
  // leaves one, so it sends no order.
  await serviceMarketWS.subscribeOHLCV({ networkId, tokenAddress: gold, currency: 'eur' })
  await serviceMarketWS.unsubscribeOHLCV({ networkId, tokenAddress: gold })
  expect(orders).toEqual([`unsubscribe ohlcv ${networkId}`, `subscribe ohlcv ${networkId}`])
  // Candles in usd that are still on their way no longer match the subscription and are dropped,
  // so the first message to arrive has to be in eur.
  await vi.waitFor(() => expect(messages).toHaveLength(1), soon)
  expect(messages[0]).toMatchObject({ type: EMessageType.PRICE_DATA, currencyCode: 'eur' })

  orders.length = 0
  // Two pages follow gold's trades: the first to leave sends nothing, and the second ends the
  // stream.
  await serviceMarketWS.unsubscribeTokenTxs({ networkId, tokenAddress: gold })
  expect(orders).toEqual([])
  await serviceMarketWS.unsubscribeTokenTxs({ networkId, tokenAddress: gold })
  expect(orders).toEqual([`unsubscribe tokenTxs ${networkId}`])
  appEventBus.off(EAppEventBusNames.MarketStreamUpdate, note)
  await serviceMarketWS.disconnect()
  socket.close()
}, 60_000)
