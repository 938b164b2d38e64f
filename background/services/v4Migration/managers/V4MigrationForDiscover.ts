/*
 * Carries v4 bookmarks over into the browser bookmarks of serviceDiscovery. Entries without a
 * string url are dropped, repeated urls are reduced to one, and what remains goes behind the
 * bookmarks that are there already. Urls known here are left out, so a second run adds nothing.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { urlHelpers } from '@shared/links/urlHelpers'
import { V4MigrationManagerBase } from './V4MigrationManagerBase'

type V4Bookmark = { url: string; title?: string | null; icon?: string }

const isBookmark = (value: unknown): value is V4Bookmark =>
  isPlainObject(value) && typeof value.url === 'string'

export class V4MigrationForDiscover extends V4MigrationManagerBase {
  async getV4BookmarkItems(): Promise<V4Bookmark[]> {
    const bookmarks = (await this.v4dbHubs.v4stateDb.stateData)?.discover?.bookmarks
    if (!Array.isArray(bookmarks)) return []
    const byUrl = new Map<string, V4Bookmark>()
    for (const bookmark of bookmarks.filter(isBookmark)) {
      // The first of several with one url wins: for a, b, a the Map gives a, b, with the title of
      // the first a.
      if (!byUrl.has(bookmark.url)) byUrl.set(bookmark.url, bookmark)
    }
    return [...byUrl.values()]
  }

  async convertV4DiscoverToV5(): Promise<void> {
    const items = await this.getV4BookmarkItems()
    if (items.length === 0) return
    const { serviceDiscovery } = this.backgroundApi
    const bookmarks = await serviceDiscovery.getBrowserBookmarks()
    const known = new Set(bookmarks.map(({ url }) => url))
    const added = items
      .filter(({ url }) => !known.has(url))
      .map(({ url, title, icon }) => ({
        title: title ?? urlHelpers.getHostNameFromUrl({ url }),
        url,
        logo: icon,
        sortIndex: undefined,
      }))
    await serviceDiscovery.setBrowserBookmarks({ bookmarks: [...bookmarks, ...added] })
  }
}
