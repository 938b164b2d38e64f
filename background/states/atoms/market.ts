/*
 * Remembers across restarts which market tab is selected, starting with the trending one.
 */
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

export const { target: marketSelectedTabAtom, use: useMarketSelectedTabAtom } = globalAtom<{
  tab: 'watchlist' | 'trending'
}>({ name: EAtomNames.marketSelectedTabAtom, initialValue: { tab: 'trending' }, persist: true })
