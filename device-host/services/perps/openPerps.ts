import { takeTurns } from '../../chains/takeTurns'
import type { Home } from '../Service'
import { creditDeposits } from './creditDeposits'
import { describeFill } from './describe/describeFill'
import { PerpsEngine } from './engine/PerpsEngine'
import { createPriceFollower } from './followPrices'
import { openHistories } from './openHistories'
import type { Members, Perps, PerpsChain } from './Perps'

const pauseMs = 1000
const hour = 3_600_000
/** Of a host that was away for long. */
const mostMissedHours = 30 * 24

const createMembers = (now: number): Members => ({
  agents: new Map(),
  nonces: new Map(),
  builderFees: new Map(),
  referrers: new Map(),
  deposits: new Map(),
  nextBlock: 0,
  withdrawals: [],
  lastFunding: Math.floor(now / hour),
})

/** The exchange as it was left. From now on it follows its chain. */
export const openPerps = async ({
  served,
  openStore,
  now,
}: Pick<Home, 'openStore'> & { served: PerpsChain; now: () => number }): Promise<Perps> => {
  const kept = await openHistories({ openStore })
  const members = kept.state?.members ?? createMembers(now())
  const engine: PerpsEngine = new PerpsEngine(
    {
      now,
      onFill: (fill) =>
        kept.add({ kind: 'fill', user: fill.owner, entry: describeFill(fill, engine.markOf(fill.coin)) }),
      onOrder: (order, status) =>
        kept.add({
          kind: 'order',
          user: order.owner,
          entry: { order: { ...order }, status, statusTimestamp: now() },
        }),
    },
    kept.state?.engine,
  )
  const prices = createPriceFollower({ served, engine, now })
  const followers = new Set<() => void>()
  const inTurn = takeTurns()
  let timer: ReturnType<typeof setTimeout> | undefined
  let isStopped = false
  let savesUnderWay = 0
  /** Only these are paid: after a kill, others would be paid, but still in the account. */
  let keptWithdrawals = members.withdrawals.length

  const addToLedger: Perps['addToLedger'] = (user, entry) => kept.add({ kind: 'ledger', user, entry })
  /** What is still being written isn't told yet. */
  const announce = () => {
    if (savesUnderWay > 0) return
    for (const onChange of followers) onChange()
  }
  const save = async () => {
    savesUnderWay += 1
    const withdrawals = members.withdrawals.length
    await kept.save({ engine: engine.getState(), members }).finally(() => (savesUnderWay -= 1))
    keptWithdrawals = Math.max(keptWithdrawals, withdrawals)
    announce()
  }

  const payFunding = () => {
    const thisHour = Math.floor(now() / hour)
    const missed = Math.min(thisHour - members.lastFunding, mostMissedHours)
    for (let paid = 0; paid < missed; paid += 1) engine.payFunding()
    members.lastFunding = thisHour
    return missed > 0
  }

  const look = () =>
    inTurn(async () => {
      const { perpsVault } = await served.open()
      await prices.follow()
      const hasFunding = payFunding()
      if (perpsVault) await creditDeposits({ engine, members, addToLedger, now }, perpsVault)
      // Followers hear something each time: silence would pass for a lost connection.
      if (kept.hasNews() || (hasFunding && engine.accounts.size > 0)) await save()
      else announce()
      await perpsVault?.payOut(members.withdrawals.slice(0, keptWithdrawals))
    })

  const lookSoon = () => {
    if (isStopped) return
    timer = setTimeout(() => {
      // The chain may be starting anew, and is looked at again.
      void look()
        .catch(() => undefined)
        .then(lookSoon)
    }, pauseMs)
  }

  // Nobody trades before there are prices.
  await look()
  lookSoon()

  return {
    engine,
    members,
    histories: kept.histories,
    books: prices.books,
    now,
    addToLedger,
    save,
    look,
    follow: (onChange) => {
      followers.add(onChange)
      return () => void followers.delete(onChange)
    },
    stop: async () => {
      isStopped = true
      clearTimeout(timer)
      await inTurn(async () => undefined)
    },
  }
}
