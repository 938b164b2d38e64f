/*
 * Draws the shared candles with the bare chart library, with a volume pane and no wallet code, as
 * the measure for the wallet's own chart.
 */
import { init } from 'klinecharts'
import { candles } from './candles'

const box = document.createElement('main')
box.style.height = '300px'
document.body.append(box)
const chart = init(box)
chart?.createIndicator({ name: 'VOL', paneId: 'VOL' })
chart?.setDataLoader({
  getBars: ({ type, callback }) => {
    const bars = candles.map(({ t, o, h, l, c, v }) => ({
      timestamp: t * 1000,
      open: Number(o),
      high: Number(h),
      low: Number(l),
      close: Number(c),
      volume: Number(v),
    }))
    // Only the first load gets bars. Later ones get none, and false says that no more will come.
    callback(type === 'init' ? bars : [], false)
  },
})
chart?.setSymbol({ ticker: 'Test', pricePrecision: 2, volumePrecision: 0 })
chart?.setPeriod({ type: 'hour', span: 1 })
