import type { LocalDbReader, LocalDbTransaction } from '../storage/LocalDatabase'
import { txUpdateRecords } from '../storage/writeRecords'

/**
 * A device that was reset tells a new id. Where passphrases are on, its standard wallet isn't known, so only a hidden
 * wallet shows that its phrase is there again. Without that, the user would be told for ever to restore the phrase, and
 * so to wipe the device.
 */
export const findRestoredDevice = ({
  db,
  uuid,
  rawDeviceId,
  passphraseState,
  xfp,
}: {
  db: LocalDbReader
  uuid: string
  rawDeviceId: string
  passphraseState?: string
  xfp?: string
}): string | undefined => {
  if (!uuid || !passphraseState || !xfp) return undefined
  const isFormer = (id: string) => {
    const device = db.get({ store: 'Device', id })
    return device?.uuid === uuid && device.deviceId !== rawDeviceId
  }
  return db
    .getAll({ store: 'Wallet' })
    .filter((wallet) => wallet.passphraseState === passphraseState && wallet.xfp === xfp)
    .map(({ associatedDevice = '' }) => associatedDevice)
    .find(isFormer)
}

/** Its wallets open again. What was made for the new id goes, if it only holds the place of a standard wallet. */
export async function txBringBackDevice({
  tx,
  formerDeviceId,
  newDeviceId,
}: {
  tx: LocalDbTransaction
  formerDeviceId: string
  newDeviceId?: string
}): Promise<void> {
  const findOf = (deviceId?: string) =>
    tx.getAll({ store: 'Wallet' }).filter(({ associatedDevice }) => associatedDevice === deviceId)
  const ids = findOf(formerDeviceId).map(({ id }) => id)
  await txUpdateRecords({
    tx,
    name: 'Wallet',
    ids,
    updater: (wallet) => Object.assign(wallet, { deprecated: false }),
  })
  const ofNew = findOf(newDeviceId)
  if (!newDeviceId || !ofNew.every(({ isMocked }) => isMocked)) return
  for (const { id } of ofNew) tx.remove({ store: 'Wallet', id })
  tx.remove({ store: 'Device', id: newDeviceId })
}
