/*
 * Receives the messages of the chart's page and sends each to its handler by method name. Requests
 * for candles are fetched and answered through the view that asked, layouts are reduced to a count
 * of panes, and choices of the user go to the log. Payloads come in as unknown data, so fields are
 * checked before use, and what doesn't fit is dropped without an answer.
 */
import { useCallback, type RefObject } from 'react'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import type { JsBridgeRequest } from '@bridge/messages'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { ETVPriceMCSelect } from '@shared/logger/scopes/dexEnums'
import type { ChartHandle, ChartRequest } from './ChartFrame'
import { fetchTradingViewV2DataWithSlicing } from './fetchTradingViewV2Data'
import { analyticsPrefix, chartMethodPrefix, type ChartUpdate } from './page/chartMessages'

type MessageContext = {
  tokenAddress?: string
  networkId?: string
  webRef: RefObject<ChartHandle | null>
  onPanesCountChange?: (count: number) => void
}
type Handled = { data: ChartRequest; context: MessageContext }

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null

/**
 * Gives undefined for anything that isn't an object, so callers can read from null or a string
 * without a check of their own.
 */
const readField = (params: unknown, name: string): unknown => (isRecord(params) ? params[name] : undefined)

/** A request that fails stays without an answer. */
export const handleKLineDataRequest = async ({ data: { data: params }, context }: Handled): Promise<void> => {
  if (!isRecord(params)) return
  const { method, resolution, from, to } = params
  if (typeof method !== 'string' || typeof resolution !== 'string') return
  if (typeof from !== 'number' || typeof to !== 'number') return
  const { tokenAddress = '', networkId = '', webRef } = context
  // Taken before the wait, so that it can be compared with the view that is there afterwards.
  const view = webRef.current
  const request = { tokenAddress, networkId, interval: resolution, timeFrom: from, timeTo: to }
  const kLineData = await fetchTradingViewV2DataWithSlicing(request)
  // Another chart may be there by now, which shows another token.
  if (!kLineData || !view || webRef.current !== view) return
  // The page gets its own question back beside the candles. The four named fields equal those in
  // `params`; repeating them carries their checked types over.
  const requestData = { ...params, method, resolution, from, to }
  const answer: ChartUpdate = { type: 'kLineData', payload: { type: 'history', kLineData, requestData } }
  view.sendMessageViaInjectedScript(answer)
}

export const handleLayoutUpdate = async ({ data, context }: Handled): Promise<void> => {
  const layout = readField(data.data, 'layout')
  if (typeof layout !== 'string') return
  try {
    const charts = readField(JSON.parse(layout), 'charts')
    // No charts means no report, whereas a first chart without a list of panes counts as 0.
    // Further charts are not counted.
    if (!Array.isArray(charts) || charts.length === 0) return
    const panes = readField(charts[0], 'panes')
    context.onPanesCountChange?.(Array.isArray(panes) ? panes.length : 0)
  } catch {
    // What can't be read changes nothing.
  }
}

const { tradingView } = defaultLogger.dex
/** What the user chose on the chart: under which name the page tells it, and who notes it down. */
const analytics: Record<string, { field: string; log: (value: unknown) => void }> = {
  interval: {
    field: 'TVIntervalSelect',
    log: (tvIntervalSelect) => tradingView.dexTVInterval({ tvIntervalSelect }),
  },
  timeframe: {
    field: 'TVTimeframeSelect',
    log: (tvTimeframeSelect) => tradingView.dexTVTimeFrame({ tvTimeframeSelect }),
  },
  priceMC: {
    field: 'TVPriceMCSelect',
    log: (value) => {
      // Finds the enum's own member, so an unknown text is dropped and the logger gets a typed
      // value.
      const tvPriceMCSelect = Object.values(ETVPriceMCSelect).find((choice) => choice === value)
      if (tvPriceMCSelect) tradingView.dexTVPriceMC({ tvPriceMCSelect })
    },
  },
  line: { field: 'TVLineSelect', log: (tvLineSelect) => tradingView.dexTVLine({ tvLineSelect }) },
  studyCreated: {
    field: 'studyName',
    log: (tvIndicatorSelect) => tradingView.dexTVIndicator({ tvIndicatorSelect }),
  },
}

/**
 * Relies on the caller having checked the prefix, which is cut off by length alone. What remains,
 * such as `priceMC`, picks the row, and the row's `field` says where the value lies.
 */
export const handleAnalyticsEvent = async (method: string, { data }: Handled): Promise<void> => {
  const name = method.slice(analyticsPrefix.length)
  // A plain lookup would also find inherited names such as `toString`, which are no rows.
  const row = Object.hasOwn(analytics, name) ? analytics[name] : undefined
  const value = row && readField(data.data, row.field)
  // Covers both an unknown event and a known one without its field.
  if (value === undefined) return
  try {
    row?.log(value)
  } catch {
    // The chart goes on without a note.
  }
}

/** Answers what the chart's page asks for. */
export function useTradingViewMessageHandler({
  tokenAddress,
  networkId,
  webRef,
  onPanesCountChange,
}: MessageContext) {
  // Keeps its identity until one of the inputs changes, so a callback made anew on each render
  // makes a new handler each time.
  const customReceiveHandler = useCallback(
    async (message: JsBridgeRequest): Promise<void> => {
      const data = message.data as ChartRequest
      const { scope, method } = data
      // The cast above checks nothing at run time, so `method` must prove to be a string before
      // `startsWith` is called on it.
      if (scope !== IInjectedProviderNames.$private || typeof method !== 'string') return
      const context = { tokenAddress, networkId, webRef, onPanesCountChange }
      if (method === `${chartMethodPrefix}getKLineData`) await handleKLineDataRequest({ data, context })
      if (method === `${chartMethodPrefix}layoutUpdate`) await handleLayoutUpdate({ data, context })
      if (method.startsWith(analyticsPrefix)) await handleAnalyticsEvent(method, { data, context })
    },
    [tokenAddress, networkId, webRef, onPanesCountChange],
  )
  return { customReceiveHandler }
}
