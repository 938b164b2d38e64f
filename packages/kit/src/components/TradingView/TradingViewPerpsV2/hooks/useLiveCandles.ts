import { useEffect, useRef, type RefObject } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePerpsNetworkStatusAtom } from '@background/states/atoms'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ESubscriptionType } from '@shared/types/perpsFeed'
import type { ChartHandle } from '../../ChartFrame'
import { createMinuteFollower } from '../createMinuteFollower'
import { readPerpsCandle } from '../readPerpsCandle'

const nowInSeconds = () => Math.floor(Date.now() / 1000)

/** The page has read what it shows a moment ago, and counts nothing twice. */
const OVERLAP_SECONDS = 120

/** The page draws each of them singly: those of some days would hold it for minutes. */
const MOST_MINUTES = 180

/** Hands a coin's newest candles to its chart, also those that were missed without a connection. */
export function useLiveCandles({
  symbol,
  webRef,
  enabled,
}: {
  symbol: string
  webRef: RefObject<ChartHandle | null>
  enabled: boolean
}): void {
  const follower = useRef<ReturnType<typeof createMinuteFollower>>(undefined)
  useEffect(() => {
    if (!enabled) return undefined
    follower.current = createMinuteFollower({
      since: nowInSeconds() - OVERLAP_SECONDS,
      readMinutes: async (from) => {
        const range = { coin: symbol, interval: '1m', startTime: from * 1000 } as const
        return (await backgroundApiProxy.serviceHyperliquid.getCandles(range)).map(readPerpsCandle)
      },
      show: (minutes) => {
        const kLineData = { points: [...minutes], total: minutes.length }
        const isAfterGap = minutes.length > MOST_MINUTES
        const payload = { type: 'realtime', kLineData, timestamp: nowInSeconds(), isAfterGap } as const
        webRef.current?.sendMessageViaInjectedScript({ type: 'autoKLineUpdate', payload })
      },
    })
    return () => {
      follower.current = undefined
    }
  }, [symbol, webRef, enabled])

  const [{ connected: isConnected }] = usePerpsNetworkStatusAtom()
  useEffect(() => {
    if (enabled && isConnected) void follower.current?.catchUp()
  }, [enabled, isConnected])
  useAppEvent(EAppEventBusNames.HyperliquidDataUpdate, ({ subType, data }) => {
    if (subType === ESubscriptionType.CANDLE && data.s === symbol) {
      void follower.current?.follow(readPerpsCandle(data))
    }
  })
}
