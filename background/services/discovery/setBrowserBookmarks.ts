/*
 * Saves or removes browser bookmarks along with their sync records, then sees to what follows from
 * the change. The stored list is read before the write because it serves twice: to give the
 * changed bookmarks their sort index, and later to tell which titles differ from before. The write
 * is handed to writeWithCloudSync as a callback. After it come a delayed refresh event and, for
 * saved bookmarks alone, a change history entry for each one that was renamed.
 */
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { sortIndexUtils } from '@shared/numbers/sortIndexUtils'
import type { BackgroundApi } from '../../api/BackgroundApi'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import type { BrowserBookmark } from '../../dbs/simple/entities/SimpleDbEntityBrowserBookmarks'
import { writeWithCloudSync } from '../cloudSync/writeWithCloudSync'

/** Lists are read anew a moment later, once for a burst of changes. */
const refreshDelayMs = 200

/** Saves bookmarks, or removes them by their addresses. */
export async function setBrowserBookmarks({
  backgroundApi,
  bookmarks,
  isRemove = false,
  isRestored,
  skipSaveLocalSyncItem,
  skipEventEmit,
}: {
  backgroundApi: BackgroundApi
  bookmarks: BrowserBookmark[]
  isRemove?: boolean
  /** Out of a backup. */
  isRestored?: boolean
  /** For changes that came from another device. */
  skipSaveLocalSyncItem?: boolean
  skipEventEmit?: boolean
}): Promise<void> {
  const { serviceVudadCloudSync, simpleDb } = backgroundApi
  const { browserBookmarks, changeHistory } = simpleDb
  const stored = (await browserBookmarks.getRawData())?.data ?? []
  // Both lists are cloned, so whatever the helper writes into them leaves `stored` and the
  // caller's bookmarks as they were. The old titles are still read from `stored` further down.
  const changed = sortIndexUtils.fillingSaveItemsSortIndex({
    oldList: structuredClone(stored),
    saveItems: structuredClone(bookmarks),
  })
  await writeWithCloudSync({
    backgroundApi,
    manager: serviceVudadCloudSync.syncManagers.browserBookmark,
    dbRecords: changed,
    isDeleted: isRemove,
    isRestored,
    skipSaveLocalSyncItem,
    write: () =>
      isRemove
        ? browserBookmarks.removeBookmarks({ urls: changed.map(({ url }) => url) })
        : browserBookmarks.saveBookmarks({ bookmarks: changed }),
  })
  // Stands before the early returns below, so that a removal, or a save without a new title,
  // refreshes the lists too.
  if (!skipEventEmit) {
    setTimeout(() => appEventBus.emit(EAppEventBusNames.RefreshBookmarkList, undefined), refreshDelayMs)
  }
  if (isRemove) return

  const oldTitles = new Map(stored.map(({ url, title }) => [url, title]))
  const renamed = changed.flatMap(({ url, title }) => {
    const oldValue = oldTitles.get(url)
    // A bookmark that wasn't stored yet has no former title and gives no entry. One stored as
    // "Docs" and now saved as "Guide" gives oldValue "Docs" and value "Guide", under its address.
    return oldValue === undefined || oldValue === title ? [] : [{ entityId: url, oldValue, value: title }]
  })
  if (renamed.length === 0) return
  const kind = {
    entityType: EChangeHistoryEntityType.BrowserBookmark,
    contentType: EChangeHistoryContentType.Name,
  }
  await runAndLogFailure("A bookmark's former title could not be kept", () =>
    changeHistory.addChangeHistory({ items: renamed.map((change) => ({ ...kind, ...change })) }),
  )
}
