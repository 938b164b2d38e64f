/*
 * Sets margins around TradingView to suit the page, and passes the exchange pair and onLoadEnd
 * through to it.
 */
import { useEffect } from 'react'
import { Stack, useIsModalPage, useMedia, type DeferredPromise } from '@components/index'
import { TradingView, type ExchangePair } from '@kit/components/TradingView'

type TradingViewChartProps = ExchangePair & {
  defer: DeferredPromise<void>
  height: number
  onLoadEnd: () => void
}

/** The chart of an exchange elsewhere. */
export function TradingViewChart({ defer, height, ...props }: TradingViewChartProps) {
  const { gtMd } = useMedia()
  const isModalPage = useIsModalPage()
  // Resolves on mount, not once the chart has loaded, so whatever awaits defer doesn't wait for
  // the exchange's chart.
  useEffect(() => defer.resolve(), [defer])
  return (
    <Stack ml={gtMd && !isModalPage ? '$3' : '$0'} mt={gtMd ? '$0' : '$3'}>
      <TradingView {...props} height={height} />
    </Stack>
  )
}
