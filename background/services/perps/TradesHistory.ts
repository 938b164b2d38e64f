import type { UserFillsResponse } from '@nktkas/hyperliquid/api/info'
import { perpsTradesHistoryDataAtom } from '@background/states/atoms'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { hyperLiquidApiClients } from './hyperLiquidApiClients'
import { toHex } from './toHex'

/** The exchange cuts longer answers. */
const PAGE_LENGTH = 2000
const HISTORY_RANGE_MS = getTimeDurationMs({ year: 2 })

type Fill = UserFillsResponse[number]

const sortNewestFirst = (fills: Fill[]) => fills.toSorted((a, b) => b.time - a.time)
/** Perpetuals have names, pairs of the spot market numbers. */
const isPerpetual = ({ coin }: Fill) => !coin.startsWith('@')

/** From the newest back, page by page: a page ends in the middle of a moment, which the next one repeats. */
async function fetchFills({ user }: { user: string }): Promise<UserFillsResponse> {
  const info = await hyperLiquidApiClients.getInfoClient()
  const now = Date.now()
  const fills = new Map<number, Fill>()
  let endTime = now
  for (;;) {
    const page = await info.userFillsByTime({
      user: toHex(user),
      startTime: now - HISTORY_RANGE_MS,
      endTime,
      aggregateByTime: true,
      reversed: true,
    })
    const knownCount = fills.size
    for (const fill of page) fills.set(fill.tid, fill)
    if (page.length < PAGE_LENGTH || fills.size === knownCount) break
    endTime = Math.min(...page.map(({ time }) => time))
  }
  return sortNewestFirst([...fills.values()].filter(isPerpetual))
}

/** What an account has traded. The feed adds to it what is new. */
export class TradesHistory {
  readonly fetchFills = memoize(fetchFills, { max: 1, maxAge: getTimeDurationMs({ minute: 1 }) })
  /** Whose history was asked for last. */
  private user?: string

  async load(userAddress: string): Promise<UserFillsResponse> {
    const user = userAddress.toLowerCase()
    this.user = user
    const { fills, isLoaded, accountAddress } = await perpsTradesHistoryDataAtom.get()
    return isLoaded && accountAddress === user ? fills : this.read(user)
  }

  /** For when the feed may have missed some. */
  async reload(): Promise<void> {
    this.fetchFills.clear()
    if (this.user) await this.read(this.user)
  }

  async append(fills: UserFillsResponse, user?: string): Promise<void> {
    await perpsTradesHistoryDataAtom.set((history) => {
      if (!history.isLoaded || (user && user.toLowerCase() !== history.accountAddress)) return history
      const added = fills.filter((fill) => isPerpetual(fill) && fill.time > history.latestTime)
      const [newest] = sortNewestFirst(added)
      if (!newest) return history
      return {
        ...history,
        fills: [...sortNewestFirst(added), ...history.fills],
        latestTime: newest.time,
      }
    })
  }

  /** An answer for an account that was left meanwhile isn't kept. */
  private async read(user: string): Promise<UserFillsResponse> {
    const fetched = await this.fetchFills({ user })
    if (user !== this.user) return fetched
    const fetchedUntil = fetched[0]?.time ?? 0
    await perpsTradesHistoryDataAtom.set((history) => {
      // The feed was faster with these.
      const newer =
        history.accountAddress === user ? history.fills.filter(({ time }) => time > fetchedUntil) : []
      const fills = [...newer, ...fetched]
      return { fills, isLoaded: true, latestTime: fills[0]?.time ?? 0, accountAddress: user }
    })
    return (await perpsTradesHistoryDataAtom.get()).fills
  }
}
