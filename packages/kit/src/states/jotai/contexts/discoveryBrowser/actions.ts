/*
 * Binds the functions for tabs, opening sites, bookmarks and history to the browser's store, and
 * hands them to components by subject. Functions that work on the store take `get` and `set`
 * first, which `contextAtomMethod` supplies; `plain` drops both for those that need neither. One
 * instance stands behind one hook, and the exported hooks are that same hook under narrower types.
 */
import type { Getter, Setter } from 'jotai'
import { pauseDappInteraction, resumeDappInteraction } from '@kit/utils/browser/webviewRefs'
import { getUrlValidationState } from '@shared/links/getUrlValidationState'
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import { createAtomUpdaters } from '../../createAtomUpdaters'
import {
  activeTabIdAtom,
  browserDataReadyAtom,
  contextAtomMethod,
  displayHomePageAtom,
  phishingLruCacheAtom,
  useDiscoveryBrowserContextData,
} from './atoms'
import * as bookmarks from './bookmarks'
import * as history from './history'
import * as opening from './opening'
import * as tabs from './tabs'

const { replacing } = createAtomUpdaters(contextAtomMethod)

/** For what needs nothing of the store. */
const plain = <Args extends unknown[], Result>(fn: (...args: Args) => Result) =>
  contextAtomMethod((_get: Getter, _set: Setter, ...args: Args) => fn(...args))

/**
 * Bounds the list of blocked addresses, which would otherwise grow with every new one.
 */
const blockedUrlCount = 100

/**
 * The fields are set up once, when the module loads, so they must not keep anything that belongs
 * to a store; `get` and `set` come in with each call.
 */
export class ContextJotaiActionsDiscovery extends ContextJotaiActionsBase {
  restoreTabs = contextAtomMethod(tabs.restoreTabs)
  forgetTabs = contextAtomMethod(tabs.forgetTabs)
  saveLastClosedTab = contextAtomMethod(tabs.saveLastClosedTab)

  addWebTab = contextAtomMethod(tabs.addWebTab)
  /**
   * Goes through `addWebTab` as well, so that a blank tab meets the same limit on the number of
   * tabs.
   */
  addBlankWebTab = contextAtomMethod((get, set) => tabs.addWebTab(get, set, {}))
  addBrowserHomeTab = contextAtomMethod((get, set) =>
    tabs.addWebTab(get, set, { type: 'home', url: tabs.HOME_TAB_URL }),
  )
  buildWebTabs = contextAtomMethod(tabs.buildWebTabs)
  setTabs = contextAtomMethod(tabs.setTabs)
  setTabsByIds = contextAtomMethod(tabs.setTabsByIds)
  setWebTabData = contextAtomMethod(tabs.setWebTabData)
  getWebTabById = contextAtomMethod(tabs.getWebTabById)
  closeWebTab = contextAtomMethod(tabs.closeWebTab)
  closeAllWebTabs = contextAtomMethod(tabs.closeAllWebTabs)
  /**
   * Leaves the flag of the first page alone: to bring a tab to the front from there,
   * `setDisplayHomePage(false)` is needed too.
   */
  setCurrentWebTab = replacing(activeTabIdAtom)
  setPinnedTab = contextAtomMethod(tabs.setPinnedTab)
  setDisplayHomePage = replacing(displayHomePageAtom)
  /**
   * Takes no value: this action can raise the flag but not lower it.
   */
  setBrowserDataReady = contextAtomMethod((_get, set) => set(browserDataReadyAtom(), true))
  reOpenLastClosedTab = contextAtomMethod(tabs.reOpenLastClosedTab)
  setSiteMode = contextAtomMethod(tabs.setSiteMode)

  gotoSite = contextAtomMethod(opening.gotoSite)
  openMatchDApp = contextAtomMethod(opening.openMatchDApp)
  handleOpenWebSite = contextAtomMethod(opening.handleOpenWebSite)
  onNavigation = contextAtomMethod(opening.onNavigation)
  /**
   * An address that is blocked again moves to the end instead of being listed twice: ['a', 'b']
   * with 'a' becomes ['b', 'a']. With 100 others known, a new one makes 101, and the slice drops
   * the first, which is the one blocked longest ago.
   */
  addUrlToPhishingCache = contextAtomMethod((_get, set, url: string) =>
    set(phishingLruCacheAtom(), (urls) =>
      [...urls.filter((known) => known !== url), url].slice(-blockedUrlCount),
    ),
  )
  pauseDappInteraction = plain(pauseDappInteraction)
  resumeDappInteraction = plain(resumeDappInteraction)
  validateWebviewSrc = plain(getUrlValidationState)

  buildBookmarkData = contextAtomMethod(bookmarks.buildBookmarkData)
  /**
   * Reading changes no mark on a tab, so this does without the store, which the bookmark writes
   * need to mark the tabs again.
   */
  getBookmarkData = plain(bookmarks.getBookmarkData)
  addOrUpdateBrowserBookmark = contextAtomMethod(bookmarks.addOrUpdateBrowserBookmark)
  removeBrowserBookmark = contextAtomMethod(bookmarks.removeBrowserBookmark)
  modifyBrowserBookmark = contextAtomMethod(bookmarks.modifyBrowserBookmark)
  sortBrowserBookmark = contextAtomMethod(bookmarks.sortBrowserBookmark)

  buildHistoryData = plain(history.buildHistoryData)
  getHistoryData = plain(history.getHistoryData)
  addBrowserHistory = plain(history.addBrowserHistory)
  removeBrowserHistory = plain(history.removeBrowserHistory)
  removeAllBrowserHistory = plain(history.removeAllBrowserHistory)
}

const useDiscoveryActions = createActionsHook({
  actions: new ContextJotaiActionsDiscovery(),
  useContextData: useDiscoveryBrowserContextData,
})

/**
 * Taken from the hook, so that a method added to the class is known here without a second list.
 */
type Actions = ReturnType<typeof useDiscoveryActions>['current']
/**
 * Narrows the type alone: at run time the object still has all the actions. A name that the class
 * lacks does not compile.
 */
type ActionsHook<Name extends keyof Actions> = () => { readonly current: Pick<Actions, Name> }

export const useBrowserTabActions: ActionsHook<
  | 'addWebTab'
  | 'addBlankWebTab'
  | 'addBrowserHomeTab'
  | 'buildWebTabs'
  | 'setTabs'
  | 'setTabsByIds'
  | 'setWebTabData'
  | 'getWebTabById'
  | 'closeWebTab'
  | 'closeAllWebTabs'
  | 'setCurrentWebTab'
  | 'setPinnedTab'
  | 'setDisplayHomePage'
  | 'setBrowserDataReady'
  | 'reOpenLastClosedTab'
  | 'setSiteMode'
> = useDiscoveryActions

export const useStoredTabsActions: ActionsHook<'restoreTabs' | 'forgetTabs'> = useDiscoveryActions

export const useBrowserAction: ActionsHook<
  | 'gotoSite'
  | 'openMatchDApp'
  | 'handleOpenWebSite'
  | 'onNavigation'
  | 'addUrlToPhishingCache'
  | 'pauseDappInteraction'
  | 'resumeDappInteraction'
  | 'validateWebviewSrc'
> = useDiscoveryActions

export const useBrowserBookmarkAction: ActionsHook<
  | 'buildBookmarkData'
  | 'getBookmarkData'
  | 'addOrUpdateBrowserBookmark'
  | 'removeBrowserBookmark'
  | 'modifyBrowserBookmark'
  | 'sortBrowserBookmark'
> = useDiscoveryActions

export const useBrowserHistoryAction: ActionsHook<
  | 'buildHistoryData'
  | 'getHistoryData'
  | 'addBrowserHistory'
  | 'removeBrowserHistory'
  | 'removeAllBrowserHistory'
> = useDiscoveryActions
