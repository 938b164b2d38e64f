/*
 * Plays the wallet's side of the benchmark. It first loads the chart in frames, bare and own by
 * turns, and answers their requests for candles. Then it times the universal search against a
 * replaced network whose delays are known. Both results go into the title together, once
 * everything is done.
 */
import { BackgroundApi } from '@background/api/BackgroundApi'
import { JsBridgeBase } from '@bridge/JsBridgeBase'
import type { CandleRequest } from '@kit/components/TradingView/page/chartMessages'
import { platform } from '@platform/index'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { wait } from '@shared/helpers/timingHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { candles } from './candles'

/**
 * The middle of an odd count, so index 2 of five. An empty list gives 0.
 */
const median = (numbers: number[]) => numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)] ?? 0

/** Until the chart stands there, and nothing but the frame is new. */
const timeFrame = async (hash: string): Promise<number> => {
  const frame = document.createElement('iframe')
  frame.style.cssText = 'width: 390px; height: 360px; border: 0'
  frame.src = `/${hash}`
  const answer = ({ method, resolution, from, to }: CandleRequest & { method: string }) => {
    if (!method.endsWith('getKLineData')) return
    // Other resolutions get an empty list, but still an answer: the frame counts two of them
    // before it reports its time.
    const points = resolution === '1H' ? candles : []
    const requestData = { method, resolution, from, to }
    const payload = { type: 'history', kLineData: { points, total: points.length }, requestData }
    frame.contentWindow?.postMessage({ type: 'kLineData', payload }, location.origin)
  }
  // Answers go straight to the frame by postMessage, so the bridge only has to listen and its
  // sending does nothing.
  class Bridge extends JsBridgeBase {
    sendPayload(): void {}
  }
  const bridge = new Bridge({
    timeout: 0,
    receiveHandler: async ({ data }) => answer((data as { data: Parameters<typeof answer>[0] }).data),
  })
  const ms = await new Promise<number>((resolve) => {
    const hear = ({ source, data, origin }: MessageEvent<{ ms?: number }>) => {
      // Messages from elsewhere must not end this measurement.
      if (source !== frame.contentWindow) return
      // Without ms it is a request of the chart and goes to the bridge, which hands it to answer.
      // With ms the frame is finished.
      if (data.ms === undefined) return bridge.hear(data, { origin })
      window.removeEventListener('message', hear)
      resolve(data.ms)
    }
    // Listens before the frame is attached, so that its first message cannot be missed.
    window.addEventListener('message', hear)
    document.body.append(frame)
  })
  bridge.close()
  frame.remove()
  return ms
}

// One after the other, so that a busy machine slows both alike. The best times are those that nothing else disturbed.
const rounds: { ms: number; bareMs: number }[] = []
for (let round = 0; round < 20; round += 1) {
  rounds.push({ bareMs: await timeFrame('#bare'), ms: await timeFrame('#chart') })
}
/**
 * Each minimum is taken by itself, so the two may come from different rounds. With 150 and 100 the
 * ratio is 1.5.
 */
const ms = Math.min(...rounds.map((round) => round.ms))
const bareMs = Math.min(...rounds.map((round) => round.bareMs))
const chart = { ms: Math.round(ms), bareMs: Math.round(bareMs), ratio: Number((ms / bareMs).toFixed(2)) }

// Each kind of thing comes from another place, the market's tokens last.
const slowestMs = 400
const { eth } = presetNetworksMap
const { serviceUniversalSearch, simpleDb } = new BackgroundApi()
await simpleDb.serverNetwork.upsertServerNetworks({ networkInfos: [eth] })
// Every request is answered here with an empty result, after 400 ms for the market's tokens and
// 200 ms for the rest. A search that takes 430 ms therefore spends 30 on top of its slowest
// source.
platform.requests.send = async ({ url }) => {
  await wait(url.includes('/market/token/search') ? slowestMs : 200)
  return { url, status: 200, headers: {}, body: new TextEncoder().encode('{"code":0,"data":[]}') }
}
const times: number[] = []
for (let round = 0; round < 5; round += 1) {
  const start = performance.now()
  // The input has the length of an address and differs in each round, from 0x0 to 0x4 followed by
  // ones, so no round repeats an earlier search.
  await serviceUniversalSearch.universalSearch({
    input: `0x${round}`.padEnd(42, '1'),
    networkId: eth.id,
    searchTypes: Object.values(EUniversalSearchType),
  })
  times.push(performance.now() - start)
}
document.title = JSON.stringify({ chart, search: { ms: Math.round(median(times)), slowestMs } })
