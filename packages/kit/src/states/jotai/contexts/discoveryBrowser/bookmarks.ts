import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { BrowserBookmark } from '@background/dbs/simple/entities/SimpleDbEntityBrowserBookmarks'
import { webTabsAtom } from './atoms'
import { setWebTabData } from './tabs'

export const getBookmarkData = (): Promise<BrowserBookmark[]> =>
  backgroundApiProxy.serviceDiscovery.getBookmarkData()

/** Whether a bookmark is of this address, or of a deeper page there. */
const isWithin = (bookmark: BrowserBookmark, url: string) => {
  const address = trim(url)
  // Another site's name may begin with this one's.
  return address !== '' && ['/', '?', '#'].some((end) => `${bookmark.url}/`.startsWith(address + end))
}

const trim = (url: string) => url.replace(/\/$/, '')

/** Tells each tab whether its site has a bookmark. */
export async function markBookmarkedTabs(get: Getter, set: Setter): Promise<void> {
  const bookmarks = await getBookmarkData()
  for (const { id, url } of get(webTabsAtom()).tabs) {
    setWebTabData(get, set, { id, isBookmark: bookmarks.some((bookmark) => isWithin(bookmark, url)) })
  }
}

async function saveBookmarks(get: Getter, set: Setter, bookmarks: BrowserBookmark[], isRemove = false) {
  await backgroundApiProxy.serviceDiscovery.setBrowserBookmarks({ bookmarks, isRemove })
  await markBookmarkedTabs(get, set)
}

/** Saves these; the others stay. */
export const buildBookmarkData = (get: Getter, set: Setter, bookmarks: BrowserBookmark[]): Promise<void> =>
  saveBookmarks(get, set, bookmarks)

export const addOrUpdateBrowserBookmark = (
  get: Getter,
  set: Setter,
  bookmark: BrowserBookmark,
): Promise<void> => saveBookmarks(get, set, [bookmark])

/** Its title alone: it may have been moved or removed meanwhile. */
export async function modifyBrowserBookmark(
  get: Getter,
  set: Setter,
  { url, title }: Pick<BrowserBookmark, 'url' | 'title'>,
): Promise<void> {
  const known = (await getBookmarkData()).find((bookmark) => bookmark.url === url)
  if (known) await saveBookmarks(get, set, [{ ...known, title }])
}

/** A tab may be marked for a deeper page's bookmark: then that one goes. */
export async function removeBrowserBookmark(get: Getter, set: Setter, url: string): Promise<void> {
  const bookmarks = await getBookmarkData()
  const found =
    bookmarks.find((bookmark) => trim(bookmark.url) === trim(url)) ??
    bookmarks.find((bookmark) => isWithin(bookmark, url))
  if (found) await saveBookmarks(get, set, [found], true)
}

/** In the order in which they are given. */
export const sortBrowserBookmark = (get: Getter, set: Setter, bookmarks: BrowserBookmark[]): Promise<void> =>
  saveBookmarks(
    get,
    set,
    bookmarks.map((bookmark, sortIndex) => ({ ...bookmark, sortIndex })),
  )
