/*
 * Restores, adds, changes, arranges, closes and reopens the browser's tabs. Changes build a new
 * list and hand it to one writer, which sets the list and the map by id together and, once the
 * stored tabs have been read, schedules a save. Which tab is in front, and whether the first page
 * covers it, are separate atoms that closing settles before the list shrinks. A tab added before
 * the restore has ended would be lost, as the restored list replaces the current one.
 */
import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { webviewRefs } from '@kit/utils/browser/webviewRefs'
import { generateUUID } from '@shared/helpers/generateUUID'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { ESiteMode, WebTab } from '@shared/types/webTab'
import { withoutMissing } from '../../createAtomUpdaters'
import {
  MaximumNumberOfTabs,
  activeTabIdAtom,
  browserDataReadyAtom,
  disabledAddedNewTabAtom,
  displayHomePageAtom,
  lastClosedTabAtom,
  restoringAtom,
  webTabsAtom,
  webTabsMapAtom,
} from './atoms'
import { addVisits } from './history'
import { storeTabs, storeTabsSoon } from './storedTabs'

type NewWebTab = Partial<Omit<WebTab, 'id' | 'timestamp'>>

/** What a tab of the browser's own first page has for an address. */
export const HOME_TAB_URL = 'about:blank'

/** When each tab last went back to that page. */
export const homeResets = new Map<string, number>()

const getTabs = (get: Getter) => get(webTabsAtom()).tabs

/** The pinned ones stand before the others. */
function writeTabs(get: Getter, set: Setter, changed: WebTab[]): void {
  // Filtering twice keeps the order within both groups: a, b (pinned), c becomes b, a, c. List,
  // keys and map all come from this one array, so they can't disagree.
  const tabs = [...changed.filter(({ isPinned }) => isPinned), ...changed.filter(({ isPinned }) => !isPinned)]
  set(webTabsAtom(), { tabs, keys: tabs.map(({ id }) => id) })
  set(webTabsMapAtom(), Object.fromEntries(tabs.map((tab) => [tab.id, tab])))
  // Before the stored tabs were read, this would write over them.
  if (get(browserDataReadyAtom())) storeTabsSoon(tabs)
}

export function buildWebTabs(
  get: Getter,
  set: Setter,
  { data, options }: { data: WebTab[]; options?: { isInitFromStorage?: boolean } },
): void {
  // A page that went on without loading is where the user left it.
  const restored = () => data.map((tab) => ({ ...tab, url: tab.displayUrl || tab.url }))
  // Only a restore moves `url` to the address last shown. During a session the two may differ, and
  // the tabs pass through unchanged.
  writeTabs(get, set, options?.isInitFromStorage ? restored() : data)
}

async function readStoredTabs(get: Getter, set: Setter): Promise<void> {
  const { browserClosedTabs, browserTabs } = backgroundApiProxy.simpleDb
  const [open, closed] = await Promise.all([browserTabs.getRawData(), browserClosedTabs.getRawData()])
  defaultLogger.discovery.browser.setTabsDataFunctionName('setTabsInitializeLock-> true')
  buildWebTabs(get, set, { data: open?.tabs ?? [], options: { isInitFromStorage: true } })
  set(lastClosedTabAtom(), { tabs: closed?.tabs ?? [] })
  // Comes last, so that the write in `buildWebTabs` above isn't saved straight back. If a read
  // fails, the flag stays false and later changes don't overwrite what is stored.
  set(browserDataReadyAtom(), true)
}

/** Brings the stored tabs back, once. Whoever adds a tab waits for it. */
export async function restoreTabs(get: Getter, set: Setter): Promise<void> {
  // Callers that arrive during the read share its promise. After success it stays in the atom, so
  // later calls read nothing again.
  const running = get(restoringAtom()) ?? readStoredTabs(get, set)
  set(restoringAtom(), running)
  try {
    await running
  } catch (error) {
    // A failed promise would otherwise be handed to all later callers; without it the next call
    // reads anew.
    set(restoringAtom(), null)
    throw error
  }
}

/** Adds a tab and shows it, unless there are too many. */
export function addTab(get: Getter, set: Setter, fields: NewWebTab): boolean {
  if (get(disabledAddedNewTabAtom())) {
    showTabLimit()
    return false
  }
  const tab: WebTab = { url: '', type: 'normal', ...fields, id: generateUUID(), timestamp: Date.now() }
  // The tab is in the list and the map before its id becomes the active one, so that the id can be
  // looked up.
  writeTabs(get, set, [...getTabs(get), tab])
  showTab(set, tab.id)
  return true
}

/**
 * False means that the limit was reached; a failed restore rejects instead.
 */
export async function addWebTab(get: Getter, set: Setter, fields: NewWebTab): Promise<boolean> {
  await restoreTabs(get, set)
  return addTab(get, set, fields)
}

/**
 * Both are needed: a tab counts as shown only when it is the active one and the first page isn't
 * displayed.
 */
export function showTab(set: Setter, id: string): void {
  set(activeTabIdAtom(), id)
  set(displayHomePageAtom(), false)
}

export function showTabLimit(): void {
  const values = { number: MaximumNumberOfTabs }
  Toast.message({
    title: appLocale.intl.formatMessage({ id: ETranslations.explore_toast_tab_limit_reached }, values),
  })
}

export function setWebTabData(
  get: Getter,
  set: Setter,
  { id, ...changes }: Pick<WebTab, 'id'> & Partial<WebTab>,
): void {
  const tab = get(webTabsMapAtom())[id]
  // Pages report late, so the tab may have been closed in the meantime.
  if (!tab) return
  const known: Partial<Record<string, unknown>> = tab
  const given = withoutMissing(changes)
  // A change that sets what is there already ends here, without a new list or a save: title "A" on
  // a tab titled "A" does nothing.
  if (Object.entries(given).every(([name, value]) => known[name] === value)) return
  // Reached only when something changed, so a repeated reset doesn't prolong the second in which
  // `applyReport` ignores other addresses for this tab.
  if (given.type === 'home') homeResets.set(id, Date.now())
  const next: WebTab = { ...tab, ...given }
  writeTabs(
    get,
    set,
    getTabs(get).map((other) => (other.id === id ? next : other)),
  )
}

/**
 * Writes at once and lets the caller wait for it. Call it only after the restore, as it doesn't
 * ask whether the stored tabs were read.
 */
export const setTabs = (get: Getter): Promise<void> => storeTabs(getTabs(get))

/** Tabs that neither group names go behind them. */
export function setTabsByIds(
  get: Getter,
  set: Setter,
  { pinnedTabs, unpinnedTabs }: Record<'pinnedTabs' | 'unpinnedTabs', Pick<WebTab, 'id'>[]>,
): void {
  // The tabs' data comes from the map and the arguments give only ids and order, so an outdated
  // argument can't undo newer changes. Ids no longer open are dropped. With a, b, c open and none
  // pinned, pinned [c] and unpinned [a] give c, a, b.
  const known = get(webTabsMapAtom())
  const pick = (group: Pick<WebTab, 'id'>[], isPinned: boolean) =>
    group.flatMap(({ id }) => (known[id] ? [{ ...known[id], isPinned }] : []))
  const arranged = [...pick(pinnedTabs, true), ...pick(unpinnedTabs, false)]
  const ids = new Set(arranged.map(({ id }) => id))
  writeTabs(get, set, [...arranged, ...getTabs(get).filter(({ id }) => !ids.has(id))])
}

export const getWebTabById = (get: Getter, _set: Setter, id: string): WebTab | undefined =>
  get(webTabsMapAtom())[id]

/**
 * Replaces the group closed before instead of adding to it, so only the latest closing can be
 * taken back.
 */
export function saveLastClosedTab(_get: Getter, set: Setter, tabs: WebTab[]): void {
  set(lastClosedTabAtom(), { tabs })
  void backgroundApiProxy.simpleDb.browserClosedTabs.setRawData({ tabs }).catch(() => undefined)
}

/**
 * Tabs that lack an address or a title leave no visit. The last tab given becomes the newest
 * entry.
 */
const keepVisits = (tabs: WebTab[]) =>
  addVisits(tabs.flatMap(({ url, title }) => (url && title ? { url, title } : [])))

/** Its neighbour takes its place on the screen, else the browser's first page. */
export function closeWebTab(get: Getter, set: Setter, { id }: Pick<WebTab, 'id'>): void {
  const tabs = getTabs(get)
  const index = tabs.findIndex((tab) => tab.id === id)
  const tab = tabs[index]
  // An unknown id has index -1, which gives no tab, and nothing changes.
  if (!tab) return
  if (get(activeTabIdAtom()) === id) {
    // The right neighbour goes first: with a, b, c open, closing b shows c, and closing c shows b.
    // Closing a tab that isn't active leaves the active one alone.
    const next = tabs[index + 1] ?? tabs[index - 1]
    set(activeTabIdAtom(), next?.id ?? null)
    if (!next) set(displayHomePageAtom(), true)
  }
  delete webviewRefs[id]
  writeTabs(
    get,
    set,
    tabs.filter((other) => other !== tab),
  )
  saveLastClosedTab(get, set, [tab])
  void keepVisits([tab]).catch(() => undefined)
}

export async function closeAllWebTabs(get: Getter, set: Setter): Promise<void> {
  const pinned = getTabs(get).filter(({ isPinned }) => isPinned)
  const closed = getTabs(get).filter(({ isPinned }) => !isPinned)
  const kept = new Set(pinned.map(({ id }) => id))
  // A pinned tab in front stays there. Otherwise the first pinned one becomes active, or the first
  // page shows if there is none.
  if (!kept.has(get(activeTabIdAtom()) ?? '')) {
    set(activeTabIdAtom(), pinned[0]?.id ?? null)
    if (!pinned[0]) set(displayHomePageAtom(), true)
  }
  for (const id of Object.keys(webviewRefs)) if (!kept.has(id)) delete webviewRefs[id]
  buildWebTabs(get, set, { data: pinned })
  saveLastClosedTab(get, set, closed)
  defaultLogger.discovery.browser.clearTabs({ clearTabsAmount: closed.length })
  // Here the caller waits for the history, and a failed write rejects, although the tabs are
  // closed by then.
  await keepVisits(closed)
}

/** As many as there is room for. The others can be opened later. */
export async function reOpenLastClosedTab(get: Getter, set: Setter): Promise<void> {
  await restoreTabs(get, set)
  const open = getTabs(get)
  const ids = new Set(open.map(({ id }) => id))
  // Reopened tabs keep their old ids, so one that is open already must be left out to keep ids
  // unique.
  const closed = get(lastClosedTabAtom()).tabs.filter(({ id }) => !ids.has(id))
  const room = MaximumNumberOfTabs - open.length
  // With room for two, closed a, b, c brings back a and b, shows b and keeps c for the next call.
  // With no room the toast appears and the closed tabs stay as they are.
  const back = closed.slice(0, room)
  if (back.length < closed.length) showTabLimit()
  const last = back.at(-1)
  if (!last) return
  writeTabs(get, set, [...open, ...back])
  showTab(set, last.id)
  saveLastClosedTab(get, set, closed.slice(room))
}

/**
 * The tab changes its place in `writeTabs`: newly pinned it becomes the last of the pinned ones,
 * unpinned the first of the others.
 */
export const setPinnedTab = (
  get: Getter,
  set: Setter,
  { id, isPinned }: { id: string; isPinned: boolean },
): void => setWebTabData(get, set, { id, isPinned })

export const setSiteMode = (
  get: Getter,
  set: Setter,
  { id, siteMode }: { id: string; siteMode: ESiteMode },
): void => setWebTabData(get, set, { id, siteMode })

/** The user had everything cleared. */
export function forgetTabs(get: Getter, set: Setter): void {
  for (const id of Object.keys(webviewRefs)) delete webviewRefs[id]
  set(activeTabIdAtom(), null)
  set(displayHomePageAtom(), true)
  set(lastClosedTabAtom(), { tabs: [] })
  writeTabs(get, set, [])
}
