/*
 * Keeps the browser's bookmarks as one list in which the url identifies a bookmark. Saving and
 * filling in sort indexes are left to sortIndexUtils, while lookup and removal compare urls
 * exactly.
 */
import { sortIndexUtils } from '@shared/numbers/sortIndexUtils'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

export type BrowserBookmark = { url: string; title: string; logo?: string; sortIndex?: number }

export class SimpleDbEntityBrowserBookmarks extends SimpleDbEntityBase<{ data?: BrowserBookmark[] }> {
  readonly entityName = simpleDbEntityNames.browserBookmarks

  async getBookmark({ url }: { url: string }): Promise<BrowserBookmark | undefined> {
    return (await this.getRawData())?.data?.find((bookmark) => bookmark.url === url)
  }

  /** New ones go to the end; one with a known address replaces the old one. */
  async saveBookmarks({ bookmarks }: { bookmarks: BrowserBookmark[] }): Promise<void> {
    await this.setRawData((current) => ({
      data: sortIndexUtils.buildSortedList({
        oldList: current?.data ?? [],
        saveItems: structuredClone(bookmarks),
        // The items handed over above are deep copies, so whatever the helper sets on them doesn't
        // reach the caller's objects.
        uniqByFn: ({ url }) => url,
      }),
    }))
  }

  async removeBookmarks({ urls }: { urls: string[] }): Promise<void> {
    // A missing list becomes an empty one.
    await this.setRawData((current) => ({
      data: current?.data?.filter(({ url }) => !urls.includes(url)) ?? [],
    }))
  }

  /** For bookmarks from before there were any. */
  async fillSortIndexes(): Promise<void> {
    await this.setRawData((current) => {
      const data = sortIndexUtils.buildFilledList(current?.data ?? [])
      // When the helper gives no list, that result is passed on instead of being wrapped in a
      // record.
      return data && { data }
    })
  }
}
