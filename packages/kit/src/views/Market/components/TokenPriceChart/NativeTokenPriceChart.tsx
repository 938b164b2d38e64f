/*
 * Fetches a coin's price history for the chosen range and hands it to PriceChart, with a cover on
 * top while there are no points. Coin, range and attempt form a question, and each answer is
 * stored with its question, so fetching means that the stored answer belongs to another one.
 * Earlier points stay in place, dimmed, until the next answer comes. The shared defer sets the
 * order with the rest of the page.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { SegmentControl, Stack, useIsModalPage, useMedia, type DeferredPromise } from '@components/index'
import { ChartCover } from '@kit/components/TradingView'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { MarketChartPoint } from '@shared/types/marketCoin'
import { PriceChart } from './PriceChart'

const ranges = [
  { label: ETranslations.market_1d, value: '1' },
  { label: ETranslations.market_1w, value: '7' },
  { label: ETranslations.market_1m, value: '30' },
  { label: ETranslations.market_1y, value: '365' },
  { label: ETranslations.global_all, value: 'max' },
]

type NativeTokenPriceChartProps = {
  coinGeckoId: string
  height: number
  defer: DeferredPromise<void>
  /** Also when there is nothing to show. */
  onLoadEnd: () => void
}

/** A coin's price over a time that the user chooses. */
export function NativeTokenPriceChart({ coinGeckoId, height, defer, onLoadEnd }: NativeTokenPriceChartProps) {
  const { formatMessage } = useIntl()
  const { gtMd } = useMedia()
  const isModalPage = useIsModalPage()
  const isWidePage = gtMd && !isModalPage
  const [range, setRange] = useState(ranges[0].value)
  const [attempt, setAttempt] = useState(0)
  /** The history of the last question that was answered, or nothing where that failed. */
  const [answer, setAnswer] = useState<{ question: string; points?: MarketChartPoint[] }>()
  // A retry only raises attempt: "bitcoin 7 0" becomes "bitcoin 7 1", which is a new question and
  // loads again.
  const question = [coinGeckoId, range, attempt].join(' ')
  const isFetching = answer?.question !== question

  const load = useEffectEvent(async (): Promise<MarketChartPoint[]> => {
    const points = await backgroundApiProxy.serviceMarket.fetchTokenChart(coinGeckoId, range)
    // A wide page holds its points back until defer is resolved elsewhere. Otherwise the chart
    // goes first, and resolves defer shortly after its own points have come.
    if (isWidePage) await defer.promise
    else void wait(100).then(() => defer.resolve())
    return points
  })
  // Being an effect event, it sees the latest onLoadEnd without making it a dependency; a caller
  // that passes a new function on each render would otherwise start a new load each time.
  const show = useEffectEvent((points?: MarketChartPoint[]) => {
    setAnswer({ question, points })
    onLoadEnd()
  })
  useEffect(() => {
    // Cleanup marks a replaced load as unwanted, so a slow answer for an earlier range can't
    // overwrite a newer one. A failure arrives as undefined points and still ends the loading.
    let isWanted = true
    load()
      .catch(() => undefined)
      .then((points) => isWanted && show(points))
    return () => {
      isWanted = false
    }
  }, [question, defer, isWidePage])

  const control = (
    <SegmentControl
      fullWidth={!isWidePage}
      value={range}
      onChange={setRange}
      options={ranges.map(({ label, value }) => ({ label: formatMessage({ id: label }), value }))}
    />
  )
  // An empty array is an answer without history, undefined a failed request. "empty" also results
  // when there are points, but then no cover is rendered.
  const status = answer && !isFetching ? (answer.points ? 'empty' : 'unavailable') : 'shown'
  const hasPoints = Boolean(answer?.points?.length)
  const chart = (
    <PriceChart
      height={isWidePage ? height : height - 52}
      isFetching={isFetching}
      data={answer?.points ?? []}
    >
      {isWidePage && !isFetching && control}
    </PriceChart>
  )
  return (
    <Stack height={height}>
      {!isWidePage && (
        <Stack px="$5" pt={10} pb="$1.5">
          {control}
        </Stack>
      )}
      <Stack flex={1}>
        {chart}
        {!hasPoints && <ChartCover status={status} onRetry={() => setAttempt(attempt + 1)} />}
      </Stack>
    </Stack>
  )
}
