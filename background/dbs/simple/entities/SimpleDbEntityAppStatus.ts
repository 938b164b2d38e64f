import { backgroundMethod } from '../../../api/backgroundMethod'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** Steps that run once in the life of an installation, and whether they did. */
type AppStatus = {
  allHdWalletsHashAndXfpGenerated?: boolean
  allQrWalletsXfpGenerated?: boolean
  hdWalletsBackupMigrated?: boolean
  fixHardwareLtcXPubMigrated?: boolean
  btcFreshAddressSettingMigrated?: boolean
  removeDeviceHomeScreenMigrated?: boolean
  filterScamHistorySettingMigrated?: boolean
  /** Milliseconds. */
  lastDBBackupTime?: number
  /** The words of a new phrase were shown, and no wallet was made since then. */
  hasUnusedWords?: boolean
}

export class SimpleDbEntityAppStatus extends SimpleDbEntityBase<AppStatus> {
  readonly entityName = simpleDbEntityNames.appStatus
  override readonly enableCache = true

  @backgroundMethod()
  async clearLastDBBackupTimestamp(): Promise<void> {
    await this.setRawData((current) => ({ ...current, lastDBBackupTime: undefined }))
  }

  @backgroundMethod()
  async setHasUnusedWords(hasUnusedWords: boolean): Promise<void> {
    if (((await this.getRawData())?.hasUnusedWords ?? false) === hasUnusedWords) return
    await this.setRawData((current) => ({ ...current, hasUnusedWords }))
  }

  /**
   * For wallets that outlast the other files. Taken for those of an earlier version, they would all count as backed up,
   * and nobody would be asked to write down their phrases.
   */
  async storeAgain(): Promise<void> {
    const known = await this.getRawData()
    // What is in memory isn't written unless it changes.
    await this.clearRawData()
    await this.setRawData({ ...known, hdWalletsBackupMigrated: true, lastDBBackupTime: undefined })
  }
}
