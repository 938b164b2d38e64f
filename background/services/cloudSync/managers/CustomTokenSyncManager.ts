/*
 * Syncs custom tokens: those of all accounts are read together, and incoming ones are saved in a
 * single call.
 */
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { SyncPayload } from '../../../dbs/local/syncItems/SyncTarget'
import type { OwnedCustomToken } from '../../../dbs/simple/customTokenRecords'
import { ListSyncManager } from './ListSyncManager'
import type { ListChange } from './ListSyncManager'

const { CustomToken } = EVudadCloudSyncDataType

/** What the user added to the lists of accounts, and what was taken off them. */
export class CustomTokenSyncManager extends ListSyncManager<typeof CustomToken, OwnedCustomToken> {
  readonly dataType = CustomToken

  protected buildSyncTargetByPayload = (customToken: SyncPayload<typeof CustomToken>) =>
    ({ dataType: CustomToken, customToken }) as const

  protected readRecords() {
    return this.backgroundApi.simpleDb.customTokens.getAllTokens()
  }

  /**
   * Takes `saved` alone: a token that was taken off a list is stored as hidden, so it arrives as a
   * saved one, too.
   */
  protected async changeList({ saved: tokens }: ListChange<typeof CustomToken>): Promise<boolean> {
    await this.backgroundApi.serviceCustomToken.saveTokens({ tokens, skipSaveLocalSyncItem: true })
    // Has to wait for the save, or listeners would read the lists as they were before.
    appEventBus.emit(EAppEventBusNames.AccountDataUpdate)
    return true
  }
}
