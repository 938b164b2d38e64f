/*
 * Gives components the browser's tabs and flags as named objects, so that they needn't know the
 * atoms behind them.
 */
import { memoize } from '@shared/helpers/memoize'
import type { WebTab } from '@shared/types/webTab'
import {
  contextAtomComputed,
  useActiveTabIdAtom,
  useDisabledAddedNewTabAtom,
  useDisplayHomePageAtom,
  useWebTabsAtom,
  webTabsMapAtom,
} from './atoms'

export const useWebTabs = (): { tabs: WebTab[] } => ({ tabs: useWebTabsAtom()[0].tabs })

/**
 * Memoized so that repeated renders with one id get the same derived atom; a new one per render
 * would mean a new subscription each time. An unknown or empty id yields undefined unless the map
 * has it.
 */
const tabOf = memoize((id: string) => contextAtomComputed((get) => get(webTabsMapAtom())[id]), { max: 500 })

/** Is told of no other tab's changes. */
export const useWebTabDataById = (id?: string | null): { tab: WebTab | undefined } => ({
  tab: tabOf(id ?? '').use()[0],
})

export const useActiveTabId = (): { activeTabId: string | null } => ({ activeTabId: useActiveTabIdAtom()[0] })

export const useDisplayHomePageFlag = (): { displayHomePage: boolean } => ({
  displayHomePage: useDisplayHomePageAtom()[0],
})

export const useDisabledAddedNewTab = (): { disabledAddedNewTab: boolean } => ({
  disabledAddedNewTab: useDisabledAddedNewTabAtom()[0],
})
