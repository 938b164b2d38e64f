/*
 * Loads everything an account has in the earn products and keeps it in a shared atom, one state
 * for each pair of owner and currency. A load lists the positions, asks for deposits and airdrops
 * at once, and writes each answer into the state as it arrives; a last update then drops products
 * no longer offered and marks the state complete. The hook for known deposits only reads that atom
 * and starts no load.
 */
import { useMemo, useRef } from 'react'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useEarnActions, useEarnAtom, useEarnPortfolioInvestmentsAtom } from '@kit/states/jotai/contexts/earn'
import { useEarnOwner } from '../home/useEarnOwner'
import { sortByValue, sumInvestments } from './aggregateByProtocol'
import { createInvestmentKey } from './createInvestmentKey'
import type { EarnPortfolioState } from './EarnPortfolioState'
import { fetchAirdrops, fetchDeposit, type EarnPosition } from './fetchInvestment'
import { hasUnpricedDeposit } from './hasUnpricedDeposit'
import { listPositions } from './listPositions'

/**
 * One shared object, so an account without a state gets the same byKey on each render and the memo
 * below holds.
 */
const unread: EarnPortfolioState = { byKey: {}, isComplete: false, hasFailed: false, hasGaps: false }

function withInvestment(
  state: EarnPortfolioState,
  { key, investment }: Awaited<ReturnType<typeof fetchDeposit>>,
): EarnPortfolioState {
  // A null investment removes the entry, so a deposit that has been withdrawn disappears with the
  // next answer.
  const { [key]: _before, ...others } = state.byKey
  return { ...state, byKey: investment ? { ...others, [key]: investment } : others }
}

/** Drops what stood in products that aren't offered any more. */
function keepOffered(
  byKey: EarnPortfolioState['byKey'],
  positions: readonly EarnPosition[],
): EarnPortfolioState['byKey'] {
  // Both keys of each position count as offered. With the deposit keys alone, each airdrop would
  // be dropped at the end of a load.
  const offered = new Set(
    positions.flatMap((position) => [
      createInvestmentKey(position),
      createInvestmentKey(position, 'airdrop'),
    ]),
  )
  return Object.fromEntries(Object.entries(byKey).filter(([key]) => offered.has(key)))
}

/**
 * With the currency in the key, switching it reads and fills another state instead of showing
 * amounts that were loaded under the former one.
 */
const usePortfolioKey = () => `${useEarnOwner().key} ${useSettingsPersistAtom()[0].currencyInfo.id}`

/** Whether deposits are known, whatever they are worth, and some of which nobody knows that. */
export function useKnownDeposits(): { hasDeposits: boolean; hasUnpriced: boolean } {
  const key = usePortfolioKey()
  const [states] = useEarnPortfolioInvestmentsAtom()
  const investments = Object.values(states[key]?.byKey ?? {})
  return {
    hasDeposits: investments.some(({ assets }) => assets.length > 0),
    hasUnpriced: investments.some(hasUnpricedDeposit),
  }
}

/** What the account of the home page has in all products. Each answer is shown as it comes. */
export function useEarnPortfolio() {
  const owner = useEarnOwner()
  const key = usePortfolioKey()
  const [{ refreshTrigger }] = useEarnAtom()
  const [states, setStates] = useEarnPortfolioInvestmentsAtom()
  const actions = useEarnActions()
  const lastLoad = useRef<object>(undefined)

  const load = async () => {
    const thisLoad = {}
    // Set before the check below, so that an owner who isn't ready still stops the updates of the
    // load before.
    lastLoad.current = thisLoad
    if (!owner.isReady) return
    const update = (change: (before: EarnPortfolioState) => EarnPortfolioState) => {
      // An earlier load, which may be another account's.
      if (lastLoad.current !== thisLoad) return
      setStates((before) => ({ ...before, [key]: change(before[key] ?? unread) }))
    }
    // A rejected answer never reaches the update, so the entry from an earlier load stays. The
    // rejection passes on to the caller, which decides whether it counts.
    const tell = async (answer: ReturnType<typeof fetchDeposit>) => {
      const result = await answer
      update((before) => withInvestment(before, result))
    }
    try {
      const { positions, hasGaps } = await listPositions(owner)
      // Few products give anything away: what isn't said about that is no failure.
      const givers = new Map(
        positions.map((position) => [createInvestmentKey(position, 'airdrop'), position]),
      )
      // The airdrop key has no vault, so two vaults of one provider, symbol and network lead to
      // one request, made with the later position.
      const airdrops = [...givers.values()].map((position) =>
        tell(fetchAirdrops(position)).catch(() => undefined),
      )
      // One failure doesn't hold up the others: if 1 of 5 deposits fails, four are renewed, the
      // fifth keeps what was known, and hasFailed is set.
      const deposits = await Promise.allSettled(positions.map((position) => tell(fetchDeposit(position))))
      // These can't reject, as each has its own catch. Waiting for them keeps the state from being
      // called complete while airdrops are still on their way.
      await Promise.all(airdrops)
      update(({ byKey }) => ({
        byKey: keepOffered(byKey, positions),
        isComplete: true,
        hasFailed: deposits.some(({ status }) => status === 'rejected'),
        hasGaps,
      }))
    } catch {
      // Reached when the positions can't be listed. Investments that are already known stay, and
      // completing the state ends the loading display.
      update((before) => ({ ...before, isComplete: true, hasFailed: true }))
    }
  }
  const { isLoading } = usePromiseResult(load, [owner, key, refreshTrigger], {
    watchLoading: true,
    revalidateOnFocus: true,
    revalidateOnReconnect: true,
  })

  const { byKey, isComplete, hasFailed, hasGaps } = states[key] ?? unread
  // Anything but false counts as loading, undefined included, and so does a state that no load has
  // finished.
  return useMemo(() => {
    const investments = sortByValue(Object.values(byKey))
    return {
      investments,
      earnTotalFiatValue: sumInvestments(investments, 'totalFiatValue'),
      earnTotalEarnings24hFiatValue: sumInvestments(investments, 'earnings24hFiatValue'),
      isLoading: isLoading !== false || !isComplete,
      hasFailed,
      hasGaps,
      /** With whatever else the earn pages show. */
      refresh: () => actions.current.triggerRefresh(),
    }
  }, [byKey, isComplete, hasFailed, hasGaps, isLoading, actions])
}

export type EarnPortfolio = ReturnType<typeof useEarnPortfolio>
