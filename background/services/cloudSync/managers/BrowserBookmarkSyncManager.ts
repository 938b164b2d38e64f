/*
 * Syncs the browser's bookmarks as one list, which is read from and written to `serviceDiscovery`.
 */
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import type { BrowserBookmark as Bookmark } from '../../../dbs/simple/entities/SimpleDbEntityBrowserBookmarks'
import { ListSyncManager } from './ListSyncManager'
import type { ListChange } from './ListSyncManager'

const { BrowserBookmark } = EVudadCloudSyncDataType

export class BrowserBookmarkSyncManager extends ListSyncManager<typeof BrowserBookmark, Bookmark> {
  readonly dataType = BrowserBookmark

  protected buildSyncTargetByPayload = (bookmark: Bookmark) =>
    ({ dataType: BrowserBookmark, bookmark }) as const

  protected readRecords() {
    return this.backgroundApi.serviceDiscovery.getBrowserBookmarks()
  }

  protected async changeList({ saved, removed }: ListChange<typeof BrowserBookmark>): Promise<boolean> {
    const { serviceDiscovery } = this.backgroundApi
    const here = { skipSaveLocalSyncItem: true }
    // Removals go first, and an empty list causes no call.
    if (removed.length > 0) {
      await serviceDiscovery.setBrowserBookmarks({ ...here, bookmarks: removed, isRemove: true })
    }
    if (saved.length > 0) await serviceDiscovery.setBrowserBookmarks({ ...here, bookmarks: saved })
    // Reached only if both calls went through. If one rejects, no change is noted as applied, and
    // all of them come again with a later sync, so saving twice must do no harm.
    return true
  }
}
