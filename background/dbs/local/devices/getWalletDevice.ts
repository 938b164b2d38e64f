/*
 * Leads from a wallet to its device by associatedDevice. Callers who already hold the wallet or,
 * for getWalletDevice, a list of devices can pass them in and save a read.
 */
import { KelvraLocalError } from '@shared/errors'
import type { DBWallet } from '@shared/types/dbWallet'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import type { LocalDbReader } from '../storage/LocalDatabase'
import { getLiveRecord } from '../storage/readRecords'
import { getDevice } from './getDevices'
import { refillDeviceInfo } from './refillDeviceInfo'

type WalletChoice = { walletId?: string; dbWallet?: Pick<DBWallet, 'id' | 'associatedDevice'> }

/** The device of a hardware or QR wallet; fails for any other. */
export function getWalletDevice({
  db,
  walletId = '',
  dbWallet,
  allDevices,
}: WalletChoice & { db: LocalDbReader; allDevices?: RefilledDevice[] }): RefilledDevice {
  const { id, associatedDevice } = dbWallet ?? getLiveRecord({ tx: db, name: 'Wallet', id: walletId })
  if (!associatedDevice) throw new KelvraLocalError(`wallet associatedDevice not found:${id}`)
  // A device missing from the given list is still looked up in the store.
  const loaded = allDevices?.find((device) => device.id === associatedDevice)
  return loaded ?? getDevice({ db, id: associatedDevice })
}

/**
 * Reads with db.get, so an unknown wallet, one without a device or a device that is gone gives
 * undefined instead of an error.
 */
export function getWalletDeviceSafe({
  db,
  walletId = '',
  dbWallet = db.get({ store: 'Wallet', id: walletId }),
}: WalletChoice & { db: LocalDbReader }): RefilledDevice | undefined {
  const device = db.get({ store: 'Device', id: dbWallet?.associatedDevice ?? '' })
  return device && refillDeviceInfo(device)
}
