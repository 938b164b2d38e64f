/*
 * Syncs the market watch list. An entry becomes a sync target by its payload, the present entries
 * are read from the market service, and what other devices saved or removed is written back
 * through that service.
 */
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { MarketWatchListItemV2 } from '@shared/types/marketWatchList'
import { ListSyncManager } from './ListSyncManager'
import type { ListChange } from './ListSyncManager'

const { MarketWatchList } = EVudadCloudSyncDataType

export class MarketWatchListSyncManager extends ListSyncManager<
  typeof MarketWatchList,
  MarketWatchListItemV2
> {
  readonly dataType = MarketWatchList

  protected buildSyncTargetByPayload = (watchListItem: MarketWatchListItemV2) =>
    ({ dataType: MarketWatchList, watchListItem }) as const

  protected async readRecords() {
    return (await this.backgroundApi.serviceMarketV2.getMarketWatchListV2()).data
  }

  protected async changeList({ saved, removed }: ListChange<typeof MarketWatchList>): Promise<boolean> {
    const { serviceMarketV2 } = this.backgroundApi
    // The changes come out of sync items already, so the service is told to save none for them.
    const here = { skipSaveLocalSyncItem: true }
    if (removed.length > 0) await serviceMarketV2.removeMarketWatchListV2({ ...here, items: removed })
    if (saved.length > 0) await serviceMarketV2.addMarketWatchListV2({ ...here, watchList: saved })
    // Only after both writes, so that a listener that reads the list again finds the final one.
    appEventBus.emit(EAppEventBusNames.RefreshMarketWatchList, undefined)
    return true
  }
}
