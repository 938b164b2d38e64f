/*
 * Keeps one live stream for each token and channel, and passes its messages on as app events. A
 * page's subscription first goes into the tracker, which counts followers; the server gets an
 * order when the first one comes, the last one leaves or the currency changes. Connecting sends
 * all that the tracker holds, as does each later reconnection, so a page may subscribe before
 * there is a socket. Incoming messages are checked against the tracker and counted, and trades are
 * cleared of repeats before they are emitted.
 */
import { EChannel, EMessageType, EOperation } from '@shared/enums/marketStream'
import { EAppSocketEventNames } from '@shared/enums/notification'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { MarketStreamMessage, MarketStreamOrder, MarketStreamRequest } from '@shared/types/marketStream'
import type { Socket } from 'socket.io-client'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { MarketSubscriptionTracker } from './MarketSubscriptionTracker'
import type { MarketStream } from './MarketSubscriptionTracker'
import { writeInterval } from './writeInterval'

type Trades = { networkId: string; tokenAddress: string; currency?: string }
type Candles = Trades & { chartType?: string }

const { ohlcv, tokenTxs } = EChannel

/**
 * Trades and candles of tokens as they happen, told by `MarketStreamUpdate`. They come over the notifications' socket,
 * once for all pages that follow a token, also after the server began anew.
 */
export class ServiceMarketWS extends ServiceBase {
  private socket: Socket | undefined
  private readonly tracker = new MarketSubscriptionTracker()

  @backgroundMethod()
  async connect(): Promise<void> {
    const { webSocketProvider } = await this.backgroundApi.serviceNotification.getNotificationProvider()
    if (!webSocketProvider) throw new KelvraLocalError('WebSocket provider not available')
    const socket = await webSocketProvider.getSocket()
    if (!socket) throw new KelvraLocalError('WebSocket connection not available')
    // A second call must end here: registering the handlers again on the same socket would run
    // them twice for each message.
    if (this.socket === socket) return
    this.socket = socket
    socket.on(EAppSocketEventNames.market, this.handleMarketMessage)
    // The server forgets who has left.
    socket.on('connect', this.subscribeToAll)
    // Needed when the socket is already connected, since no connect event is coming then. If it
    // isn't connected yet, this sends nothing and the handler above does it later.
    this.subscribeToAll()
  }

  /** The notifications have another socket. */
  async followSocket(): Promise<void> {
    // Without an earlier connect this does nothing, so a change of the notifications' socket alone
    // doesn't start the market stream.
    if (this.socket) await this.connect()
  }

  /** For everybody. */
  @backgroundMethod()
  async disconnect(): Promise<void> {
    // A handler is found by identity. That works because both are arrow functions held in fields,
    // the same ones that connect registered.
    this.socket?.off(EAppSocketEventNames.market, this.handleMarketMessage)
    this.socket?.off('connect', this.subscribeToAll)
    this.socket = undefined
    this.tracker.clear()
  }

  @backgroundMethod()
  async subscribeTokenTxs({ networkId, tokenAddress, currency = 'usd' }: Trades): Promise<void> {
    this.subscribe({ channel: tokenTxs, networkId, tokenAddress, currencyCode: currency, dataSource: 'okx' })
  }

  /** Who comes later gets candles as long as the first one's. */
  @backgroundMethod()
  async subscribeOHLCV({
    networkId,
    tokenAddress,
    chartType = '1m',
    currency = 'usd',
  }: Candles): Promise<void> {
    // The tracker's key has no chart type, so a later request for another length in the same
    // currency just raises the count.
    this.subscribe({
      channel: ohlcv,
      networkId,
      tokenAddress,
      chartType: writeInterval(chartType),
      currencyCode: currency,
      dataSource: 'okx',
    })
  }

  @backgroundMethod()
  async unsubscribeTokenTxs({ networkId, tokenAddress }: Trades): Promise<void> {
    this.unsubscribe({ channel: tokenTxs, networkId, tokenAddress })
  }

  @backgroundMethod()
  async unsubscribeOHLCV({ networkId, tokenAddress }: Candles): Promise<void> {
    this.unsubscribe({ channel: ohlcv, networkId, tokenAddress })
  }

  /** How many messages have come since it was cleared last: while there are any, nobody has to ask. */
  @backgroundMethod()
  async getDataCount(stream: MarketStream): Promise<number> {
    return this.tracker.getDataCount(stream)
  }

  @backgroundMethod()
  async clearDataCount(stream: MarketStream): Promise<void> {
    this.tracker.clearDataCount(stream)
  }

  private subscribe(request: MarketStreamRequest): void {
    // A new stream has no earlier request and needs one order. With the same currency the stream
    // is already ordered. With another, say usd before and eur now, the old request is taken back
    // before the new one goes out.
    const earlier = this.tracker.addSubscription(request)
    if (earlier?.currencyCode === request.currencyCode) return
    if (earlier) this.send(EOperation.unsubscribe, earlier)
    this.send(EOperation.subscribe, request)
  }

  private unsubscribe(stream: MarketStream): void {
    // The stored request goes out rather than the arguments, which lack the currency and interval
    // that the stream was ordered with.
    const request = this.tracker.removeSubscription(stream)
    if (request) this.send(EOperation.unsubscribe, request)
  }

  private readonly subscribeToAll = (): void => {
    for (const request of this.tracker.listRequests()) this.send(EOperation.subscribe, request)
  }

  /** What can't go out now follows with the next connection. */
  private send(operation: EOperation, request: MarketStreamRequest): void {
    // Nothing is queued. The tracker was changed before this call, so subscribeToAll later sends
    // the present state, without requests that have been taken back meanwhile.
    if (!this.socket?.connected) return
    const order: MarketStreamOrder = { operation, args: [request] }
    this.socket.emit(EAppSocketEventNames.market, order)
  }

  private readonly handleMarketMessage = (message: MarketStreamMessage): void => {
    const { type, networkId, tokenAddress, currencyCode } = message
    const channel = type === EMessageType.TXS_DATA ? tokenTxs : ohlcv
    const stream = { channel, networkId, tokenAddress, currencyCode }
    // The last one who wanted it has left.
    if (!this.tracker.hasSubscription(stream)) return
    // Counted before repeats are taken out, so a message with nothing but known trades still shows
    // that the stream is alive.
    this.tracker.countData(stream)
    if (type === EMessageType.PRICE_DATA) {
      appEventBus.emit(EAppEventBusNames.MarketStreamUpdate, message)
      return
    }
    const data = this.tracker.takeNewTrades(stream, message.data)
    if (data.length > 0) appEventBus.emit(EAppEventBusNames.MarketStreamUpdate, { ...message, data })
  }
}
