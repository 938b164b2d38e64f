import { useEffect, useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { useAnswer } from '@kit/hooks/useAnswer'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useIsSeen } from '@kit/hooks/useIsSeen'
import { POLLING_INTERVAL_FOR_MARKET_LIST } from '@shared/constants/polling'
import { EMessageType } from '@shared/enums/marketStream'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import { addNewTrades, addOlderTrades, renewTrades, type TradeList } from './mergeTrades'

type TradesOf = { tokenAddress: string; networkId: string }

const keyOf = ({ tokenAddress, networkId }: TradesOf) =>
  getWatchListKey({ chainId: networkId, contractAddress: tokenAddress })

/** The newest first: as they happen, and asked for besides, since the live stream may be down. */
export function useTokenTrades({ tokenAddress, networkId }: TradesOf) {
  const [{ currencyInfo }] = useSettingsPersistAtom()
  const isSeen = useIsSeen()
  const [trades, setTrades] = useState<TradeList>()
  const { serviceMarketV2, serviceMarketWS } = backgroundApiProxy
  const { hasFailed, refresh } = useAnswer(
    async () => {
      const page = await serviceMarketV2.fetchMarketTokenTransactions({ tokenAddress, networkId })
      setTrades((known) => renewTrades(known, page))
    },
    [tokenAddress, networkId],
    { pollingInterval: POLLING_INTERVAL_FOR_MARKET_LIST, revalidateOnFocus: true },
  )

  useEffect(() => {
    if (!isSeen) return undefined
    const stream = { tokenAddress, networkId }
    // It holds also if the connection comes later.
    const subscribed = serviceMarketWS.subscribeTokenTxs({ ...stream, currency: currencyInfo.id })
    Promise.all([subscribed, serviceMarketWS.connect()]).catch(() => undefined)
    return () => {
      subscribed.then(() => serviceMarketWS.unsubscribeTokenTxs(stream)).catch(() => undefined)
    }
  }, [isSeen, serviceMarketWS, tokenAddress, networkId, currencyInfo.id])
  useAppEvent(EAppEventBusNames.MarketStreamUpdate, (message) => {
    // Another page may follow the same token. In a tab that rests, each trade would wait to be drawn.
    if (!isSeen) return
    const isOwn = keyOf(message) === keyOf({ tokenAddress, networkId })
    if (message.type !== EMessageType.TXS_DATA || !isOwn || message.currencyCode !== currencyInfo.id) return
    setTrades((known) => known && addNewTrades(known, message.data))
  })

  const isLoadingMore = useRef(false)
  const loadMore = async () => {
    const cursor = trades?.next
    if (!cursor || isLoadingMore.current) return
    isLoadingMore.current = true
    try {
      const page = await serviceMarketV2.fetchMarketTokenTransactions({ tokenAddress, networkId, cursor })
      // The list may have begun anew meanwhile.
      setTrades((known) => (known?.next === cursor ? addOlderTrades(known, page) : known))
    } catch {
      // The end of the list is reached again.
    } finally {
      isLoadingMore.current = false
    }
  }
  return { trades, hasFailed, refresh, loadMore }
}
