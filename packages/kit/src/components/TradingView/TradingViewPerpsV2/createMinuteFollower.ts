import type { MarketCandle } from '@shared/types/marketToken'

/**
 * Tells the newest minutes without a gap. The exchange tells only what happens while somebody listens, so with each new
 * minute all since the last one are read.
 */
export function createMinuteFollower({
  since,
  readMinutes,
  show,
}: {
  /** In seconds, as all times here. */
  since: number
  readMinutes: (from: number) => Promise<readonly MarketCandle[]>
  show: (minutes: readonly MarketCandle[]) => void
}) {
  let last = { t: since - (since % 60), v: '0' }
  let work = Promise.resolve()

  const tell = (minutes: readonly MarketCandle[]) => {
    last = minutes.at(-1) ?? last
    if (minutes.length > 0) show(minutes)
  }
  const catchUp = async () => tell((await readMinutes(last.t)).toSorted((a, b) => a.t - b.t))
  const follow = async (minute: MarketCandle) => {
    if (minute.t > last.t) await catchUp()
    // What was read meanwhile may be newer: a minute's volume only grows.
    else if (minute.t === last.t && Number(minute.v) > Number(last.v)) tell([minute])
  }
  /** One after the other. What fails is made up for by the next one. */
  const inTurn = (step: () => Promise<void>) => {
    work = work.then(step).catch(() => undefined)
    return work
  }
  return {
    catchUp: () => inTurn(catchUp),
    follow: (minute: MarketCandle) => inTurn(() => follow(minute)),
  }
}
