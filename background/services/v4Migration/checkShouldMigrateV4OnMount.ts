import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { EV4LocalDBStoreNames } from '@background/dbs/v4/v4DbSchemas'
import { V4_NATIVE_DB_NAME } from '@background/dbs/v4/v4DbSchemas'
import type { V4LocalDbNative } from '@background/dbs/v4/V4LocalDbNative'
import { v4migrationPersistAtom } from '@background/states/atoms'
import { biologyAuthUtils } from '../password/biologyAuth/biologyAuthUtils'

/** Turns the offer off whatever the settings say. */
const SWITCH_KEY = '$$$_Kelvra_V4Migration_AutoStart_Disabled_$$$'

/** A database with no more than this holds nothing of the user's: three wallets are always there. */
const emptyCounts: [EV4LocalDBStoreNames, number][] = [
  ['Device', 0],
  ['Wallet', 3],
  ['Credential', 0],
  ['Account', 0],
]

/** Whether the app offers the migration by itself. */
export async function checkShouldMigrateV4OnMount({
  backgroundApi: { v4dbHubs },
}: {
  backgroundApi: BackgroundApi
}): Promise<boolean> {
  const { logger, v4appStorage, v4localDb } = v4dbHubs
  if ((await v4migrationPersistAtom.get()).v4migrationAutoStartDisabled) return false
  // First, since it ends this for nearly everybody: a new user’s first screen waits for the answer.
  const exists = await logger.runAsyncWithCatch(() => v4dbHubs.v4localDbExists(), {
    name: `check v4 db exist: ${V4_NATIVE_DB_NAME}`,
    logResultFn: String,
    errorResultFn: () => false,
  })
  if (!exists || (await v4appStorage.getItem(SWITCH_KEY)) === 'true') return false
  await runAndLogFailure('The old password stays in plain text', biologyAuthUtils.keepFormerPassword)
  const isPasswordSet = await logger.runAsyncWithCatch(() => v4localDb.isPasswordSet(), {
    name: 'check v4 password set',
    logResultFn: String,
    errorResultFn: () => false,
  })
  if (isPasswordSet) return true
  return logger.runAsyncWithCatch(() => hasRecords({ v4localDb }), {
    name: 'check v4 records',
    logResultFn: String,
    errorResultFn: () => false,
  })
}

async function hasRecords({ v4localDb }: { v4localDb: V4LocalDbNative }): Promise<boolean> {
  for (const [name, emptyCount] of emptyCounts) {
    if ((await v4localDb.getRecordsCount({ name })).count > emptyCount) return true
  }
  return false
}
