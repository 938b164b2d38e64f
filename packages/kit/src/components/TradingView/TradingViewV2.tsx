/*
 * Shows a chart whose page gets its data from the app: the page asks through the message handler,
 * and further hooks send updates while the chart is in use. They share one ref to the frame's
 * handle, and the updates wait for the status that the frame reports. The outer component makes
 * the address and the key; a new key starts the inner one over, with a fresh frame, status and
 * ref.
 */
import { useCallback, useRef, useState } from 'react'
import { Stack, type StackProps } from '@components/index'
import { useIsSeen } from '@kit/hooks/useIsSeen'
import { ChartCover } from './ChartCover'
import { ChartFrame, type ChartHandle } from './ChartFrame'
import { useAutoKLineUpdate } from './useAutoKLineUpdate'
import { useAutoTokenDetailUpdate } from './useAutoTokenDetailUpdate'
import { useChartStatus } from './useChartStatus'
import { useTradingViewMessageHandler } from './useTradingViewMessageHandler'
import { useTradingViewUrl } from './useTradingViewUrl'
import { useTradingViewV2WebSocket } from './useTradingViewV2WebSocket'

export type TradingViewV2Props = Omit<StackProps, 'children'> & {
  symbol: string
  tokenAddress: string
  networkId: string
  /** Of prices, at least. */
  decimal: number
  /** Where new candles come from: by themselves, or only when asked for. */
  dataSource?: 'websocket' | 'polling'
  onPanesCountChange?: (count: number) => void
}

type ChartProps = Pick<
  TradingViewV2Props,
  'symbol' | 'tokenAddress' | 'networkId' | 'dataSource' | 'onPanesCountChange'
> & { url: string; onRetry: () => void }

function Chart(props: ChartProps) {
  const {
    url,
    symbol,
    tokenAddress,
    networkId,
    dataSource = 'websocket',
    onPanesCountChange,
    onRetry,
  } = props
  // ChartFrame fills it after mounting and sets it to null at the end, so the hooks get the ref
  // itself and not a handle.
  const webRef = useRef<ChartHandle>(null)
  const [status, setStatus] = useChartStatus()
  const setWebRef = useCallback((handle: ChartHandle | null) => {
    webRef.current = handle
  }, [])
  const { customReceiveHandler } = useTradingViewMessageHandler({
    tokenAddress,
    networkId,
    webRef,
    onPanesCountChange,
  })
  // Out of sight, all three updating hooks are switched off, while the frame stays mounted and
  // keeps its page.
  const isSeen = useIsSeen()
  // What comes before the first candles has nothing to be added to.
  const enabled = isSeen && (status === 'shown' || status === 'empty')
  const chart = { tokenAddress, networkId, webRef }
  const isWhole = useAutoKLineUpdate({ ...chart, enabled })
  // The socket also waits until useAutoKLineUpdate gives true. With 'polling' it stays off, and
  // the other two hooks go on without it.
  useTradingViewV2WebSocket({ ...chart, enabled: enabled && isWhole && dataSource === 'websocket' })
  useAutoTokenDetailUpdate({ ...chart, enabled })

  return (
    <>
      <ChartFrame
        url={url}
        title={symbol}
        onWebViewRef={setWebRef}
        customReceiveHandler={customReceiveHandler}
        onStatus={setStatus}
      />
      <ChartCover status={status} onRetry={onRetry} />
    </>
  )
}

/** A token's candles, which the app gives to the chart's page. It belongs into the market's store. */
export function TradingViewV2({
  symbol,
  tokenAddress,
  networkId,
  decimal,
  dataSource,
  onPanesCountChange,
  ...props
}: TradingViewV2Props) {
  // Symbol and decimal go into the address, so a change of either loads the page anew. The token's
  // address and network aren't among these params, and stand in the key themselves.
  const { finalUrl } = useTradingViewUrl({ additionalParams: { symbol, decimal: String(decimal) } })
  // Counts the retries: the address stays the same, so only the changed key makes React mount a
  // new Chart.
  const [attempt, setAttempt] = useState(0)
  return (
    <Stack flex={1} {...props}>
      <Chart
        // Nothing of one token is ever shown under another's name.
        key={[attempt, finalUrl, networkId, tokenAddress].join(' ')}
        url={finalUrl}
        symbol={symbol}
        tokenAddress={tokenAddress}
        networkId={networkId}
        dataSource={dataSource}
        onPanesCountChange={onPanesCountChange}
        onRetry={() => setAttempt(attempt + 1)}
      />
    </Stack>
  )
}
