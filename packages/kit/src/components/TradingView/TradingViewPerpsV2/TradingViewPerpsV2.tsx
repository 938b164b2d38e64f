import { useRef, useState } from 'react'
import { Stack, type StackProps } from '@components/index'
import { ChartCover } from '../ChartCover'
import { ChartFrame, type ChartHandle } from '../ChartFrame'
import { perpetualsSource } from '../page/chartMessages'
import { useChartStatus } from '../useChartStatus'
import { useTradingViewUrl } from '../useTradingViewUrl'
import { useLiveCandles, usePerpsTradingViewMessageHandler, useTradeMarks } from './hooks'

type TradingViewPerpsV2Props = Omit<StackProps, 'children'> & {
  /** Another one loads the chart's page anew. */
  webviewKey?: string
  userAddress?: string
  symbol: string
}

type ChartProps = Pick<TradingViewPerpsV2Props, 'userAddress' | 'symbol'> & {
  url: string
  onRetry: () => void
}

function Chart({ url, symbol, userAddress, onRetry }: ChartProps) {
  const webRef = useRef<ChartHandle>(null)
  const [status, setStatus] = useChartStatus()
  const sendMarks = useTradeMarks({ symbol, userAddress, webRef })
  const { customReceiveHandler } = usePerpsTradingViewMessageHandler({ symbol, webRef, sendMarks })
  // What comes before the first candles has nothing to be added to.
  useLiveCandles({ symbol, webRef, enabled: status === 'shown' || status === 'empty' })
  return (
    <>
      <ChartFrame
        url={url}
        title={symbol}
        onWebViewRef={(handle) => {
          webRef.current = handle
        }}
        customReceiveHandler={customReceiveHandler}
        onStatus={setStatus}
      />
      <ChartCover status={status} onRetry={onRetry} />
    </>
  )
}

/** A perpetual's candles, with the user's trades. It belongs into the perpetuals' store. */
export function TradingViewPerpsV2({
  webviewKey = '',
  userAddress,
  symbol,
  ...props
}: TradingViewPerpsV2Props) {
  const { finalUrl } = useTradingViewUrl({ additionalParams: { symbol, source: perpetualsSource } })
  const [attempt, setAttempt] = useState(0)
  return (
    <Stack flex={1} {...props}>
      <Chart
        // Nothing of one coin is ever shown under another's name.
        key={[webviewKey, attempt, finalUrl].join(' ')}
        url={finalUrl}
        symbol={symbol}
        userAddress={userAddress}
        onRetry={() => setAttempt(attempt + 1)}
      />
    </Stack>
  )
}
