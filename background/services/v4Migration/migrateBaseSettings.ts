import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { BackgroundApi } from '@background/api/BackgroundApi'

const DONE_KEY = '$$$_Kelvra_V4Migration_BaseSettings_Migrated_$$$'

/** Tried once: what the user has changed since must not be overwritten by a second try. */
export async function migrateBaseSettings({
  backgroundApi,
}: {
  backgroundApi: BackgroundApi
}): Promise<void> {
  const { serviceV4Migration, v4dbHubs } = backgroundApi
  await runAndLogFailure('The settings of the previous version could not be moved', async () => {
    if (await v4dbHubs.v4appStorage.getItem(DONE_KEY)) return
    await v4dbHubs.v4appStorage.setItem(DONE_KEY, 'true')
    await serviceV4Migration.migrationSettings.migrateBaseSettings()
  })
}
