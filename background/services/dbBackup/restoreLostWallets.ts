/*
 * Puts the content of a copy in place of the database's account bucket, after looking for lost
 * wallets first and for a copy under a later password second.
 */
import { KelvraLocalError } from '@shared/errors'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { replaceAccountBucket } from './accountBucket'
import { findLaterCopy } from './findLaterCopy'
import { findLostWallets } from './findLostWallets'

export async function restoreLostWallets({ localDb, simpleDb }: BackgroundApi): Promise<void> {
  const canBeOpened = () =>
    localDb.ready.then(
      () => true,
      () => false,
    )
  // A full disk also keeps an intact database from being opened, which may have more than the copy.
  if (!(await canBeOpened())) await localDb.ensureSpace()
  const found = (await findLostWallets({ localDb, simpleDb })) ?? (await findLaterCopy({ localDb }))
  if (!found) throw new KelvraLocalError('There are no lost wallets to restore')
  await localDb.withBackup(async (backup) => {
    // Asked again, as making space may have helped. Starting anew waits until a copy was found and
    // opened, so a failure before that leaves the old database as it was.
    if (!(await canBeOpened())) await localDb.startAnew()
    const db = await localDb.ready
    await runAndLogFailure('Wallets may count as backed up', () => simpleDb.appStatus.storeAgain())
    await db.write((tx) => replaceAccountBucket({ tx, from: backup, to: db }))
  }, found.place)
}
