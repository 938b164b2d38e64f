import { deviceHelpers } from '@hardware-sdk/deviceHelpers'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { WALLET_TYPE_HW } from '@shared/constants/walletTypes'
import { DeviceNotSame } from '@shared/errors'
import { memoize } from '@shared/helpers/memoize'
import { stableStringify } from '@shared/helpers/stableStringify'
import { findDeviceByRawId } from '../devices/getExistingDevice'
import { txSaveDevice } from '../devices/txSaveDevice'
import type { LocalDatabase } from '../storage/LocalDatabase'
import type { DatabaseCloudSync } from '../syncItems/RecordSyncManager'
import { buildCreateHDAndHWWalletResult } from './buildCreateHDAndHWWalletResult'
import { buildHwWalletId } from './buildHwWalletId'
import type { SeenHardwareWallet } from './buildHwWalletId'
import type { CreatedWallet } from './CreatedWallet'
import { findRestoredDevice, txBringBackDevice } from './restoredDevice'
import { txSaveDeviceWallet } from './txSaveDeviceWallet'

export type NewHardwareWallet = SeenHardwareWallet & {
  /** Missing when nobody checked. */
  isFirmwareVerified?: boolean
  defaultIsTemp?: boolean
  /** Only holds the place of the standard wallet, while hidden ones are used. */
  isMockedStandardHwWallet?: boolean
}

/** Stores a hardware wallet and its device, or refreshes what is stored of them. */
export async function createHwWallet({
  db,
  cloudSync,
  device,
  features,
  passphraseState,
  getFirstEvmAddressFn = async () => undefined,
  xfp,
  isFirmwareVerified,
  defaultIsTemp,
  isMockedStandardHwWallet,
}: NewHardwareWallet & { db: LocalDatabase; cloudSync: DatabaseCloudSync }): Promise<CreatedWallet> {
  // All that needs the device comes before the write lock.
  const askFirstEvmAddress = memoize(getFirstEvmAddressFn)
  const { deviceUUID, rawDeviceId, ...ids } = await buildHwWalletId({
    db,
    device,
    features,
    passphraseState,
    xfp,
    getFirstEvmAddressFn: askFirstEvmAddress,
  })
  const formerDeviceId = findRestoredDevice({ db, uuid: deviceUUID, rawDeviceId, passphraseState, xfp })
  // It was reset since its standard wallet was added: below that one, this wallet would be another phrase's, and alone
  // it is shown nowhere.
  if (passphraseState && !db.get({ store: 'Device', id: formerDeviceId ?? ids.dbDeviceId })) {
    throw new DeviceNotSame()
  }
  const isStandardWallet = !passphraseState && !isMockedStandardHwWallet
  const firstEvmAddress = isStandardWallet ? (await askFirstEvmAddress())?.toLowerCase() : undefined
  const verifiedVersion = await deviceHelpers.getDeviceVersionStr({ features })

  const added = await db.write(async (tx) => {
    // The same device may have been added meanwhile.
    const sameDeviceId = findDeviceByRawId({ db, rawDeviceId, uuid: deviceUUID })?.id
    const dbDeviceId = formerDeviceId ?? sameDeviceId ?? ids.dbDeviceId
    if (formerDeviceId) await txBringBackDevice({ tx, formerDeviceId, newDeviceId: sameDeviceId })
    const id = accountHelpers.buildHwWalletId({ dbDeviceId, passphraseState })
    // A copy of the device tells the same id. Accounts of its phrase would stand among the wallet's own.
    const known = tx.get({ store: 'Wallet', id })
    if (xfp && known?.xfp && known.xfp !== xfp) throw new DeviceNotSame()
    txSaveDevice({
      tx,
      device: {
        id: dbDeviceId,
        name: device.name,
        connectId: device.connectId,
        uuid: deviceUUID,
        deviceId: rawDeviceId,
        deviceType: device.deviceType,
        features: stableStringify(features),
        verifiedAtVersion: isFirmwareVerified ? verifiedVersion : undefined,
      },
    })
    return txSaveDeviceWallet({
      tx,
      cloudSync,
      wallet: {
        id,
        type: WALLET_TYPE_HW,
        name: features.label || device.name,
        associatedDevice: dbDeviceId,
        passphraseState: passphraseState || undefined,
        xfp: xfp || undefined,
        firstEvmAddress,
        isTemp: defaultIsTemp,
        isMocked: isMockedStandardHwWallet,
      },
    })
  })
  return buildCreateHDAndHWWalletResult({ db, ...added })
}
