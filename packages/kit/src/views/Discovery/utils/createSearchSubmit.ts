/*
 * Turns a snapshot of the search state into a handler for the return key, which opens one thing at
 * most and reports the kind of case that applied. Cases are tried in order: exact address,
 * highlighted row, typed text. The state is captured when the handler is made, so changed state
 * needs a new handler.
 */
import type { BrowserBookmark } from '@background/dbs/simple/entities/SimpleDbEntityBrowserBookmarks'
import type { BrowserVisit } from '@background/dbs/simple/entities/SimpleDbEntityBrowserHistory'
import { buildSearchItem } from '@kit/utils/browser/searchItems'
import type { DappItem } from '@shared/types/dappItem'

export type SearchSection = 'search' | 'bookmark' | 'history'

export type SearchState = {
  text: string
  isSearchShown: boolean
  /**
   * `isExactUrl` counts on the first entry only.
   */
  searchList?: (DappItem & { isExactUrl?: boolean })[]
  /** -1 when none is highlighted. */
  highlightedSearch: number
  highlightedSection?: SearchSection
  isBookmarkShown: boolean
  bookmarkData?: readonly BrowserBookmark[]
  highlightedBookmark: number
  isHistoryShown: boolean
  historyData?: readonly BrowserVisit[]
  highlightedHistory: number
}

type Open = {
  openSearchItem: (item: DappItem) => void
  openBookmark: (bookmark: BrowserBookmark) => void
  openVisit: (visit: BrowserVisit) => void
}

/** What the return key opens in the browser's search. */
export const createSearchSubmit =
  (state: SearchState, { openSearchItem, openBookmark, openVisit }: Open) =>
  (): { type: 'exactUrl' | 'null' | SearchSection } => {
    const { text, highlightedSection, isSearchShown, searchList = [], bookmarkData, historyData } = state
    const [first] = searchList
    // With -1 an exact first row wins even over a highlighted bookmark; with 0 the next case may
    // open it instead.
    if (isSearchShown && first?.isExactUrl && state.highlightedSearch === -1) {
      openSearchItem(first)
      return { type: 'exactUrl' }
    }
    const result = isSearchShown ? searchList[state.highlightedSearch] : undefined
    if (highlightedSection === 'search' && result) {
      openSearchItem(result)
      return { type: 'search' }
    }
    if (highlightedSection === 'bookmark' && state.isBookmarkShown && bookmarkData) {
      const bookmark = bookmarkData[state.highlightedBookmark]
      // Index 1 in a list of one opens nothing, but the return below still keeps the typed text
      // from being opened.
      if (bookmark) openBookmark(bookmark)
      return { type: 'bookmark' }
    }
    if (highlightedSection === 'history' && state.isHistoryShown && historyData) {
      const visit = historyData[state.highlightedHistory]
      if (visit) openVisit(visit)
      return { type: 'history' }
    }
    // Trimming serves this check alone: the text is passed on as typed.
    if (!text.trim()) return { type: 'null' }
    openSearchItem(buildSearchItem(text))
    return { type: 'search' }
  }
