/*
 * Shows a pair's chart from its address alone: the app sends the frame no candles and only listens
 * for its status. That status decides what the cover shows and when the caller is told that
 * loading has ended.
 */
import { useEffect, useEffectEvent } from 'react'
import { Stack, type StackProps } from '@components/index'
import { useLocaleVariant } from '@kit/hooks/useLocaleVariant'
import { ChartCover } from './ChartCover'
import { ChartFrame } from './ChartFrame'
import { tradingViewLocaleMap } from './tradingViewLocaleMap'
import { useChartStatus } from './useChartStatus'
import { useTradingViewUrl } from './useTradingViewUrl'

/** What an exchange calls two coins that are traded there against each other. */
export type ExchangePair = { identifier: string; baseToken: string; targetToken: string }

export type TradingViewV1Props = Omit<StackProps, 'children'> &
  ExchangePair & {
    /** The chart is there, or it said why not. */
    onLoadEnd?: () => void
  }

function useTradingViewProps({ identifier, baseToken, targetToken }: ExchangePair) {
  const locale = tradingViewLocaleMap[useLocaleVariant()]
  // Only the exchange is put in capitals: abc with BTC and EUR gives ABC:BTCEUR.
  const pair = `${identifier.toUpperCase()}:${baseToken}${targetToken}`
  const { finalUrl } = useTradingViewUrl({ additionalParams: { locale, pair } })
  return { url: finalUrl, title: `${baseToken}/${targetToken}` }
}

/** The chart of an exchange elsewhere. */
export function TradingViewV1({
  identifier,
  baseToken,
  targetToken,
  onLoadEnd,
  ...props
}: TradingViewV1Props) {
  const tradingViewProps = useTradingViewProps({ identifier, baseToken, targetToken })
  const [status, setStatus] = useChartStatus()
  // As an effect event it calls the newest onLoadEnd, and a new function from the caller doesn't
  // run the effect again.
  const endLoading = useEffectEvent(() => onLoadEnd?.())
  // While the status is missing nothing is told. A later change, say from shown to unavailable,
  // tells again, so onLoadEnd has to bear more than one call.
  useEffect(() => {
    if (status) endLoading()
  }, [status])
  return (
    <Stack {...props}>
      <ChartFrame key={tradingViewProps.url} {...tradingViewProps} onStatus={setStatus} />
      <ChartCover status={status} />
    </Stack>
  )
}
