/*
 * Checks which item the return key opens for a given search state, and how addresses are rewritten
 * for opening and for display. The table's rows each change a few fields of one idle state, run
 * the handler once and compare what was opened.
 */
import { expect, it } from 'vitest'
import { buildSearchItem } from '@kit/utils/browser/searchItems'
import { formatHiddenHttpsUrl, processWebSiteUrl } from '@kit/utils/browser/webSiteUrl'
import { createSearchSubmit, type SearchState } from './createSearchSubmit'

const dapp = { ...buildSearchItem('https://a.example'), dappId: 'a' }
const site = { url: 'https://b.example', title: 'B' }
const visit = { ...site, id: '1', createdAt: 0 }
/**
 * All three sections are shown with nothing highlighted, so a row that adds nothing but text
 * reaches the last case of the handler.
 */
const nothing: SearchState = {
  text: '',
  isSearchShown: true,
  highlightedSearch: -1,
  isBookmarkShown: true,
  highlightedBookmark: -1,
  isHistoryShown: true,
  highlightedHistory: -1,
}
const exact = { searchList: [{ ...dapp, isExactUrl: true }] }
const bookmarks = { highlightedSection: 'bookmark', bookmarkData: [site] } as const
const visits = { highlightedSection: 'history', historyData: [visit] } as const

it.each<[string, Partial<SearchState>, unknown[]]>([
  [
    'an exact address before all else',
    { ...exact, ...bookmarks, highlightedBookmark: 0 },
    [exact.searchList[0]],
  ],
  [
    'a highlighted result',
    { ...exact, highlightedSection: 'search', highlightedSearch: 0 },
    [exact.searchList[0]],
  ],
  ['a highlighted bookmark', { ...bookmarks, highlightedBookmark: 0, text: 'b' }, [site]],
  ['no bookmark out of the list', { ...bookmarks, highlightedBookmark: 1, text: 'b' }, []],
  ['a highlighted visit', { ...visits, highlightedHistory: 0 }, [visit]],
  ['what was typed', { text: 'c', searchList: [dapp] }, [buildSearchItem('c')]],
  ['nothing', { text: ' ' }, []],
])('opens on return %s', (_, state, opened) => {
  // One recorder stands in for all three openers, so the rows tell them apart by the item and not
  // by the callback.
  const items: unknown[] = []
  const open = (item: unknown) => void items.push(item)
  createSearchSubmit(
    { ...nothing, ...state },
    { openSearchItem: open, openBookmark: open, openVisit: open },
  )()
  // Comparing the whole list also proves the count: `[]` means that no opener was called.
  expect(items).toEqual(opened)
})

it('tells the staking site alone who sent its visitors', () => {
  // The value of `fp` is replaced while `a=1` stays, and the missing scheme is added.
  expect(processWebSiteUrl('btcstaking.babylonlabs.io/?fp=x&a=1')).toBe(
    'https://btcstaking.babylonlabs.io/?fp=kelvra&a=1',
  )
  expect(processWebSiteUrl('a.example')).toBe('a.example')
  // The scheme is recognised in capitals too; plain http stays visible.
  expect(formatHiddenHttpsUrl('HTTPS://a.example')).toEqual({ isHttpsUrl: true, hiddenHttpsUrl: 'a.example' })
  expect(formatHiddenHttpsUrl('http://a.example')).toEqual({
    isHttpsUrl: false,
    hiddenHttpsUrl: 'http://a.example',
  })
})
