/*
 * Feeds a chart with candles pushed by the market stream. The effect subscribes for one token,
 * network and currency. The candles arrive separately, as MarketStreamUpdate events, which the
 * handler below filters and passes to showLiveCandles. Both halves rely on the same chartType and
 * currency, so change them together.
 */
import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useTokenDetailActions, useTokenDetailAtom } from '@kit/states/jotai/contexts/marketV2'
import { EMessageType } from '@shared/enums/marketStream'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { isSameToken, showLiveCandles, type LiveChart } from './showLiveCandles'

const chartType = '1m'

/** Shows candles as they come by themselves. Without a connection they are asked for. */
export function useTradingViewV2WebSocket(chart: LiveChart): void {
  const { tokenAddress, networkId, enabled = true } = chart
  const [detail] = useTokenDetailAtom()
  const actions = useTokenDetailActions()
  const [{ currencyInfo }] = useSettingsPersistAtom()
  const currency = currencyInfo.id

  useEffect(() => {
    if (!enabled || !networkId) return undefined
    const { serviceMarketWS } = backgroundApiProxy
    const token = { networkId, tokenAddress }
    const subscribed = serviceMarketWS.subscribeOHLCV({ ...token, chartType, currency })
    // A failure of either call is swallowed, so it ends in no pushed candles and not in an
    // unhandled rejection.
    Promise.all([subscribed, serviceMarketWS.connect()]).catch(() => undefined)
    return () => {
      // Waits for the subscription to settle first, so a quick unmount can't send the unsubscribe
      // ahead of it. If subscribing failed, there is nothing to undo.
      subscribed.then(() => serviceMarketWS.unsubscribeOHLCV(token)).catch(() => undefined)
    }
  }, [enabled, tokenAddress, networkId, currency])

  useAppEvent(EAppEventBusNames.MarketStreamUpdate, (message) => {
    if (!enabled || message.type !== EMessageType.PRICE_DATA || message.chartType !== chartType) return
    if (message.currencyCode !== currency || !isSameToken(message, chart)) return
    const kLineData = { points: message.data, total: message.data.length }
    // Whole seconds, rounded down: 1700000000999 ms becomes 1700000000.
    const timestamp = Math.floor(Date.now() / 1000)
    showLiveCandles({ chart, kLineData, timestamp, detail, setTokenDetail: actions.current.setTokenDetail })
  })
}
