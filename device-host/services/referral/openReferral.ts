import type { ServedChain } from '../../chains/gatherChains'
import type { Home } from '../Service'
import { collectInterest } from './collectInterest'
import { collectTrades } from './collectTrades'
import { openReferralBook } from './openReferralBook'
import { payRewards } from './payRewards'
import { readPayoutPeriod } from './settings'

const pauseMs = 5000
/** Interest grows slowly, and each look reads the chain. */
const interestPauseMs = 60_000

/** Keeps the rewards up to date, and pays them. */
export const openReferral = ({
  chains,
  openStore,
  served,
}: Pick<Home, 'chains' | 'openStore'> & {
  /** Where the payouts come from. */
  served: ServedChain | undefined
}) => {
  const book = openReferralBook({ openStore })
  let timer: ReturnType<typeof setTimeout> | undefined
  let nextInterest = 0
  let looking = Promise.resolve()
  let isStopped = false

  const look = async () => {
    const { wallets } = await book.read()
    if (!served || wallets.getKeysCount({ limit: 1 }) === 0) return
    await collectTrades(book)
    const now = Date.now()
    if (now >= nextInterest) {
      await collectInterest({ book, chains, now })
      nextInterest = now + interestPauseMs
    }
    const { openExchange, dollarPayer: payer } = await served.open()
    // Until it stands there is no test dollar.
    await openExchange?.()
    if (payer) {
      const networkId = served.network.id
      await payRewards({ book, payer, networkId, now: Date.now(), period: readPayoutPeriod() })
    }
  }

  const lookSoon = (delay: number) => {
    clearTimeout(timer)
    if (isStopped) return
    timer = setTimeout(() => {
      // The chain may be starting anew, and is looked at again.
      looking = looking
        .then(look)
        .catch(() => undefined)
        .then(() => lookSoon(pauseMs))
    }, delay)
  }

  return {
    book,
    /** From now on it looks by itself. */
    start: lookSoon,
    /** What was earned before an account was bound isn't shared. */
    noteBinding: () => {
      nextInterest = 0
      lookSoon(0)
    },
    stop: async () => {
      isStopped = true
      clearTimeout(timer)
      await looking
    },
  }
}
