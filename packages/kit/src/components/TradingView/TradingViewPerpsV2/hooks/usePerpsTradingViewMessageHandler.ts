/*
 * Turns the chart page's messages into reads from the exchange and posts the answers back through
 * webRef. The handler picks by method: candles for a span of time, the scale of the price axis, or
 * the user's marks, which the caller's sendMarks posts itself. The page's fields arrive as unknown
 * data, so their types are tested first, and a request that doesn't fit gets no answer.
 */
import type { CandleSnapshotParameters } from '@nktkas/hyperliquid/api/info'
import type { RefObject } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { JsBridgeRequest } from '@bridge/messages'
import { useHyperliquidActions } from '@kit/states/jotai/contexts/perps'
import { readFields } from '@shared/helpers/readFields'
import type { ChartHandle, ChartRequest } from '../../ChartFrame'
import {
  chartMethodPrefix,
  marksMethod,
  priceScaleMethod,
  priceScaleResponse,
  type ChartUpdate,
} from '../../page/chartMessages'
import { findPriceScale } from '../findPriceScale'
import { readPerpsCandle } from '../readPerpsCandle'

const { serviceHyperliquid } = backgroundApiProxy

/** By the chart's names of them. */
const intervals: Record<string, CandleSnapshotParameters['interval'] | undefined> = {
  '1m': '1m',
  '15m': '15m',
  '1H': '1h',
  '4H': '4h',
  '1D': '1d',
  '1W': '1w',
}

/** Answers what the page of a perpetual's chart asks for. */
export function usePerpsTradingViewMessageHandler({
  symbol: coin,
  webRef,
  sendMarks,
}: {
  symbol: string
  webRef: RefObject<ChartHandle | null>
  sendMarks: () => void
}) {
  const actions = useHyperliquidActions()

  /** A request that fails stays without an answer, and the page asks again. */
  const sendCandles = async (params: unknown) => {
    const { method, resolution, from, to } = readFields(params)
    if (typeof method !== 'string' || typeof from !== 'number' || typeof to !== 'number') return
    const interval = intervals[String(resolution)]
    if (!interval) return
    // The page counts in seconds and the exchange in milliseconds: a from of 60 becomes a
    // startTime of 60000. readPerpsCandle turns the candles' times back.
    const range = { coin, interval, startTime: from * 1000, endTime: to * 1000 }
    const points = (await serviceHyperliquid.getCandles(range)).map(readPerpsCandle)
    // The request goes back along with its candles, the resolution in the page's own spelling
    // ('1H', not '1h'), so that the answer can be matched to it.
    const answer: ChartUpdate = {
      type: 'kLineData',
      payload: {
        type: 'history',
        kLineData: { points, total: points.length },
        requestData: { method, resolution: String(resolution), from, to },
      },
    }
    // The frame may have gone during the wait: the handle is null then, and the answer is dropped.
    webRef.current?.sendMessageViaInjectedScript(answer)
  }

  const sendPriceScale = async (params: unknown) => {
    // The symbol asked for counts here, not the hook's coin. The requestId goes back as it came.
    const { symbol, requestId } = readFields(params)
    if (typeof symbol !== 'string') return
    const priceScale = await findPriceScale({
      getMidPrice: () => actions.current.getMidPrice({ coin: symbol }),
      readStored: () => serviceHyperliquid.getTradingviewDisplayPriceScale(symbol),
      store: (scale) => serviceHyperliquid.setTradingviewDisplayPriceScale({ symbol, priceScale: scale }),
    })
    const answer: ChartUpdate = { type: priceScaleResponse, payload: { priceScale, minmov: 1, requestId } }
    webRef.current?.sendMessageViaInjectedScript(answer)
  }

  const customReceiveHandler = async ({ data }: JsBridgeRequest): Promise<void> => {
    const { method, data: params } = data as ChartRequest
    if (method === `${chartMethodPrefix}getKLineData`) await sendCandles(params).catch(() => undefined)
    if (method === priceScaleMethod) await sendPriceScale(params)
    if (method === marksMethod) sendMarks()
  }
  return { customReceiveHandler }
}
