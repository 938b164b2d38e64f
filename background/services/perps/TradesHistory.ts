import type { UserFillsResponse } from '@nktkas/hyperliquid/api/info'
import { perpsTradesHistoryDataAtom } from '@background/states/atoms'
import { memoize } from '@shared/helpers/memoize'
import { newestFirst } from '@shared/helpers/readPastTime'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { hyperLiquidApiClients } from './hyperLiquidApiClients'
import { toHex } from './toHex'

/** The exchange cuts longer answers. */
const PAGE_LENGTH = 2000
const HISTORY_RANGE_MS = getTimeDurationMs({ year: 2 })

type Fill = UserFillsResponse[number]

/** What an order takes at one time is told as one trade. Several orders may trade at the same time. */
const nameFill = ({ crossed, oid, time, tid }: Fill) => (crossed ? `${oid} ${time}` : String(tid))
/** Each once, the newest first. */
const joinFills = (...lists: (readonly Fill[])[]): Fill[] =>
  [...new Map(lists.flat().map((fill) => [nameFill(fill), fill])).values()].toSorted(
    newestFirst(({ time }) => time),
  )
/** Perpetuals have names, pairs of the spot market numbers. */
const isPerpetual = ({ coin }: Fill) => !coin.startsWith('@')

const describe = (accountAddress: string, fills: UserFillsResponse) => ({
  fills,
  isLoaded: true,
  latestTime: fills[0]?.time ?? 0,
  accountAddress,
})

/** From the newest back, page by page: a page ends in the middle of a moment, which the next one repeats. */
async function fetchFills({ user }: { user: string }): Promise<UserFillsResponse> {
  const info = await hyperLiquidApiClients.getInfoClient()
  const now = Date.now()
  let fills: Fill[] = []
  let endTime = now
  for (;;) {
    const page = await info.userFillsByTime({
      user: toHex(user),
      startTime: now - HISTORY_RANGE_MS,
      endTime,
      aggregateByTime: true,
      reversed: true,
    })
    const knownCount = fills.length
    fills = joinFills(fills, page)
    if (page.length < PAGE_LENGTH || fills.length === knownCount) break
    endTime = Math.min(...page.map(({ time }) => time))
  }
  return fills.filter(isPerpetual)
}

/** What an account has traded. The feed adds to it what is new. */
export class TradesHistory {
  readonly fetchFills = memoize(fetchFills, { max: 1, maxAge: getTimeDurationMs({ minute: 1 }) })
  /** Whose history was asked for last. */
  private user?: string
  /** What the feed has told of that account since then: an answer that is on its way may lack it. */
  private told: readonly Fill[] = []

  async load(userAddress: string): Promise<UserFillsResponse> {
    const user = userAddress.toLowerCase()
    if (user !== this.user) this.told = []
    this.user = user
    const { fills, isLoaded, accountAddress } = await perpsTradesHistoryDataAtom.get()
    return isLoaded && accountAddress === user ? fills : this.read(user)
  }

  /** For when the feed may have missed some. */
  async reload(): Promise<void> {
    this.fetchFills.clear()
    if (this.user) await this.read(this.user)
  }

  async append(fills: UserFillsResponse, user = this.user): Promise<void> {
    const accountAddress = user?.toLowerCase()
    if (!accountAddress || accountAddress !== this.user) return
    const added = fills.filter(isPerpetual)
    this.told = joinFills(added, this.told)
    await perpsTradesHistoryDataAtom.set((history) =>
      history.isLoaded && history.accountAddress === accountAddress
        ? describe(accountAddress, joinFills(added, history.fills))
        : history,
    )
  }

  /** An answer for an account that was left meanwhile isn't kept. */
  private async read(user: string): Promise<UserFillsResponse> {
    const fetched = await this.fetchFills({ user })
    if (user !== this.user) return fetched
    const history = describe(user, joinFills(this.told, fetched))
    await perpsTradesHistoryDataAtom.set(history)
    return history.fills
  }
}
