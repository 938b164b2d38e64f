import { registerIndicator, type Chart } from 'klinecharts'
import { themeColors, type ThemeName } from '@components/style/colorTokens'
import type { MarksUpdate, TradeMark } from './chartMessages'
import { markTrades, updateMarks, type TradedSides } from './markTrades'

export const marksName = 'TRADES'

const radius = 7
const distance = 12

/** Shows where the user bought (B, below a candle) and sold (S, above it). */
export const createTradeMarks = ({
  chart,
  paneId,
  theme,
}: {
  chart: Chart
  paneId: string
  theme: ThemeName
}) => {
  const { success10, critical10, bgApp } = themeColors[theme]
  let shown: readonly TradeMark[] = []

  registerIndicator<TradedSides, unknown, readonly TradeMark[]>({
    name: marksName,
    extendData: shown,
    shouldUpdate: (before, now) => before.extendData !== now.extendData,
    calc: (candles, { extendData }) => [...markTrades(candles, extendData)],
    createTooltipDataSource: () => ({ name: '', calcParamsText: '', features: [], legends: [] }),
    draw: ({ ctx, indicator, xAxis, yAxis }) => {
      const drawMark = ({ x, y, letter, color }: { x: number; y: number; letter: string; color: string }) => {
        ctx.fillStyle = color
        ctx.beginPath()
        ctx.arc(x, y, radius, 0, 2 * Math.PI)
        ctx.fill()
        ctx.fillStyle = bgApp
        ctx.fillText(letter, x, y)
      }
      ctx.save()
      ctx.font = '700 10px system-ui, sans-serif'
      ctx.textAlign = 'center'
      ctx.textBaseline = 'middle'
      const candles = chart.getDataList()
      const { realFrom, realTo } = chart.getVisibleRange()
      for (let at = Math.max(realFrom, 0); at < Math.min(realTo, candles.length); at += 1) {
        const { buy, sell } = indicator.result[at] ?? {}
        const x = xAxis.convertToPixel(at)
        const { low, high } = candles[at]
        if (buy) drawMark({ x, y: yAxis.convertToPixel(low) + distance, letter: 'B', color: success10 })
        if (sell) drawMark({ x, y: yAxis.convertToPixel(high) - distance, letter: 'S', color: critical10 })
      }
      ctx.restore()
      return true
    },
  })
  chart.createIndicator({ name: marksName, paneId }, true)

  const replace = (marks: readonly TradeMark[]) => {
    shown = marks
    chart.overrideIndicator({ name: marksName, extendData: shown })
  }
  return { replace, update: (update: MarksUpdate) => replace(updateMarks(shown, update)) }
}
