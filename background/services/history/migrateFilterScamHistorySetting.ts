import type { BackgroundApi } from '@background/api/BackgroundApi'

/** Once for each installation: who doesn't want the filter turns it off afterwards. */
export async function migrateFilterScamHistorySetting({
  simpleDb: { appStatus },
  serviceSetting,
}: BackgroundApi): Promise<void> {
  if ((await appStatus.getRawData())?.filterScamHistorySettingMigrated) return
  await serviceSetting.setFilterScamHistoryEnabled(true)
  await appStatus.setRawData((current) => ({ ...current, filterScamHistorySettingMigrated: true }))
}
