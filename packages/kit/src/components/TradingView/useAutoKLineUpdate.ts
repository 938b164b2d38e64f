import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useTokenDetailActions, useTokenDetailAtom } from '@kit/states/jotai/contexts/marketV2'
import { EChannel } from '@shared/enums/marketStream'
import { fetchTradingViewV2Data } from './fetchTradingViewV2Data'
import { showLiveCandles, type LiveChart } from './showLiveCandles'

const askedSeconds = 200
const leastSecondsBetween = 4
/** Of a longer rest, the chart reads what it shows: minutes would take dozens of requests, and are drawn singly. */
const longestCatchUpSeconds = 3 * 3600

const nowInSeconds = () => Math.floor(Date.now() / 1000)

/** Whether candles have come by themselves since it was asked last. */
const hasComeByItself = async ({ networkId, tokenAddress }: LiveChart): Promise<boolean> => {
  const { serviceMarketWS } = backgroundApiProxy
  const stream = { channel: EChannel.ohlcv, networkId, tokenAddress }
  if ((await serviceMarketWS.getDataCount(stream)) === 0) return false
  await serviceMarketWS.clearDataCount(stream)
  return true
}

/**
 * Asks for the newest candles every few seconds, while none come by themselves. Tells whether the chart has all until
 * then: after a rest, a newer candle would leave those before it out for good.
 */
export function useAutoKLineUpdate({
  interval = 5000,
  ...chart
}: LiveChart & { interval?: number }): boolean {
  const { tokenAddress, networkId, webRef, enabled = true } = chart
  const [detail] = useTokenDetailAtom()
  const actions = useTokenDetailActions()
  const lastPush = useRef(0)
  const [restedSince, setRestedSince] = useState<number>()
  const isActive = enabled && networkId !== ''

  const show = useEffectEvent(
    (shown: Pick<Parameters<typeof showLiveCandles>[0], 'kLineData' | 'timestamp' | 'isAfterGap'>) =>
      showLiveCandles({ ...shown, chart, detail, setTokenDetail: actions.current.setTokenDetail }),
  )
  const update = useEffectEvent(async (isWanted: () => boolean) => {
    const timeTo = nowInSeconds()
    if (!webRef.current) return
    if (restedSince === undefined) {
      if (timeTo - lastPush.current < leastSecondsBetween || (await hasComeByItself(chart))) return
    }
    const isAfterGap = restedSince !== undefined && timeTo - restedSince > longestCatchUpSeconds
    const timeFrom = (isAfterGap ? timeTo : Math.min(restedSince ?? timeTo, timeTo)) - askedSeconds
    const kLineData = await fetchTradingViewV2Data({
      tokenAddress,
      networkId,
      interval: '1m',
      timeFrom,
      timeTo,
    })
    if (!kLineData || !isWanted()) return
    show({ kLineData, timestamp: timeTo, isAfterGap })
    lastPush.current = timeTo
    setRestedSince(undefined)
  })
  const catchUp = useEffectEvent((isWanted: () => boolean) =>
    restedSince === undefined ? undefined : update(isWanted),
  )

  useEffect(() => {
    if (!isActive) return undefined
    let isWanted = true
    const start = setTimeout(() => catchUp(() => isWanted)?.catch(() => undefined))
    const timer = setInterval(() => {
      update(() => isWanted).catch(() => undefined)
    }, interval)
    return () => {
      // An answer that is still on its way belongs to another token.
      isWanted = false
      clearTimeout(start)
      clearInterval(timer)
      setRestedSince((since) => since ?? nowInSeconds())
    }
  }, [isActive, tokenAddress, networkId, interval])
  return restedSince === undefined
}
