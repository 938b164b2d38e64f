/*
 * Empties the browser's stores one after another, then tells the screens. A step that fails stops
 * the rest, and no event goes out.
 */
import { platform } from '@platform/index'
import { SCREENSHOT_FOLDER } from '@shared/constants/screenshotFolder'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { BackgroundApi } from '../../api/BackgroundApi'

/**
 * Tabs with their pictures, bookmarks, visits, sites among the recent searches, and what the user trusts despite a
 * warning.
 */
export async function clearBrowserRecords({ serviceVudadCloudSync, simpleDb }: BackgroundApi): Promise<void> {
  await simpleDb.browserTabs.clearRawData()
  await simpleDb.browserClosedTabs.clearRawData()
  await platform.files.remove(SCREENSHOT_FOLDER)
  await simpleDb.browserHistory.clearRawData()
  // This store also holds searches of other types, so it is filtered, not cleared. When nothing is
  // stored, nothing is made up.
  await simpleDb.universalSearch.setRawData(
    (current) =>
      current && {
        recentSearch: current.recentSearch.filter(({ type }) => type !== EUniversalSearchType.Dapp),
      },
  )
  await simpleDb.browserBookmarks.clearRawData()
  await serviceVudadCloudSync.syncManagers.browserBookmark.forgetClearedRecords()
  await simpleDb.browserRiskWhiteList.clearRawData()
  await simpleDb.agreedRisks.clearRawData()
  // Both events come last, so a screen that reads again on hearing them finds the stores already
  // empty.
  appEventBus.emit(EAppEventBusNames.BrowserRecordsClear, undefined)
  appEventBus.emit(EAppEventBusNames.RefreshBookmarkList, undefined)
}
