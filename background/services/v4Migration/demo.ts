import { platform } from '@platform/index'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { checkDeveloperMode } from '@background/api/checkDeveloperMode'
import { KelvraLocalError } from '@shared/errors'
import { appStorage } from '@shared/storage/appStorage'

type Background = { backgroundApi: BackgroundApi }

/** A look at what the stores give. No secret is among it. */
export async function demoShowDataOfV4Migration({ backgroundApi: { v4dbHubs } }: Background) {
  const { v4localDb, v4simpleDb, v4stateDb } = v4dbHubs
  const [wallet] = (await v4localDb.getAllRecords({ name: 'Wallet' })).records
  const { records: accounts } = await v4localDb.getAllRecords({ name: 'Account' })
  return {
    settings: (await v4stateDb.stateData)?.settings,
    history: await v4simpleDb.history.getAccountHistory({ accountId: accounts[0]?.id ?? '' }),
    wallet,
    walletAccounts: wallet?.accounts,
    walletDevice: wallet?.associatedDevice,
    accounts,
  }
}

/** In developer mode only. The app starts anew, as it would after an update from that version. */
export async function demoWriteV4Sample({
  backgroundApi: { v4dbHubs },
  v4password,
}: Background & { v4password?: string }): Promise<void> {
  await checkDeveloperMode()
  // The sample replaces what is there: it may be the only copy of somebody's phrases.
  if (await v4dbHubs.v4localDbExists()) {
    throw new KelvraLocalError('There is data of the previous version already. Reset the app first.')
  }
  const { writeV4Sample } = await import('@background/dbs/v4/sample/writeV4Sample')
  await writeV4Sample({ objectDatabase: platform.objectDatabase, appStorage, v4password })
  platform.appRestart.restart()
}
