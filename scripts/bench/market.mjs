// How long 2,000 candles take to stand in the chart, beside the bare library in the same kind of frame, how long the
// local market takes for a month of candles, whose blocks it has read already, and what a search takes on top of its
// slowest source.
import { measureInPage } from './measureInPage.mjs'
import { openJourneySupport } from './openJourneySupport.mjs'

/** The slower the machine, the more the chart takes beside the bare one: up to 1.7. With twice the work it is 2.6. */
const allowed = { chartRatio: 2, monthMs: 50, logReads: 0, searchMsOnTop: 50 }

const { chart, search } = await measureInPage('market')
const code = await openJourneySupport()
try {
  const { measureMonth } = await code.load('../../../scripts/bench/market/measureMonth')
  const month = await measureMonth()
  const isFastEnough =
    chart.ratio <= allowed.chartRatio &&
    month.ms <= allowed.monthMs &&
    month.logReads <= allowed.logReads &&
    search.ms - search.slowestMs <= allowed.searchMsOnTop
  console.log({ chart, month, search, allowed, isFastEnough })
  process.exitCode = isFastEnough ? 0 : 1
} finally {
  await code.close()
}
