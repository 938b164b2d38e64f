/*
 * Stores or refreshes a wallet whose keys arrive through QR codes. Inside one write it finds or
 * names the device, checks that a hidden wallet has its parent, and compares fingerprint and keys
 * with what is stored before merging the exports. Any mismatch throws before the wallet is saved.
 */
import { sha256 } from '@secret/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { WALLET_TYPE_QR } from '@shared/constants/walletTypes'
import {
  KelvraErrorAirGapDeviceMismatch,
  KelvraErrorAirGapStandardWalletRequiredWhenCreateHiddenWallet,
} from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { AirGapAccount, AirGapAccountsInfo, QrDevice } from '@shared/types/airGapWallet'
import { findDeviceByRawId } from '../devices/getExistingDevice'
import { txSaveDevice } from '../devices/txSaveDevice'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { parseStoredJson } from '../storage/parseStoredJson'
import type { DatabaseCloudSync } from '../syncItems/RecordSyncManager'
import { buildCreateHDAndHWWalletResult } from './buildCreateHDAndHWWalletResult'
import type { CreatedWallet } from './CreatedWallet'
import { buildParentWalletId } from './hiddenWallets'
import { txSaveDeviceWallet } from './txSaveDeviceWallet'

/** Stores an air-gap wallet with the keys it exported. Keys that were exported before stay. */
export async function createQrWallet({
  db,
  cloudSync,
  qrDevice,
  airGapAccounts = [],
}: {
  db: LocalDatabase
  cloudSync: DatabaseCloudSync
  qrDevice: QrDevice
  airGapAccounts?: AirGapAccount[]
}): Promise<CreatedWallet> {
  const { deviceId, name, deviceType = '', xfp, isHiddenWallet } = qrDevice
  // Hidden wallets on one device are told apart by this hash of their fingerprint, which becomes
  // part of the wallet id.
  const xfpHash = isHiddenWallet ? bytesHelpers.bytesToHex(await sha256(bytesHelpers.utf8ToBytes(xfp))) : ''
  // Loaded ahead of the write, because the callback below runs without awaiting and needs the
  // function at once.
  const { isContradiction } = await import('./isContradiction')
  const added = await db.write((tx) => {
    // Looked up inside the write, so a device that was added just before is reused instead of
    // getting a second id.
    const dbDeviceId =
      findDeviceByRawId({ db, rawDeviceId: deviceId })?.id ?? accountHelpers.buildDeviceDbId()
    if (isHiddenWallet && !tx.get({ store: 'Wallet', id: buildParentWalletId({ dbDeviceId, isQr: true }) })) {
      throw new KelvraErrorAirGapStandardWalletRequiredWhenCreateHiddenWallet()
    }
    txSaveDevice({ tx, device: { id: dbDeviceId, name, deviceId, deviceType } })

    const id = accountHelpers.buildQrWalletId({ dbDeviceId, xfpHash })
    const stored = tx.get({ store: 'Wallet', id })
    // The stored fingerprint may be the full form while the device gives the short one, so the
    // stored one is shortened first. A new wallet, or one without a fingerprint, passes.
    const isSameSeed = !stored?.xfp || accountHelpers.getShortXfp({ xfp: stored.xfp }) === xfp
    if (!isSameSeed) throw new KelvraErrorAirGapDeviceMismatch()
    const known = parseStoredJson<AirGapAccountsInfo>(stored?.airGapAccountsInfoRaw)?.accounts ?? []
    // Fingerprints are easily repeated. Whoever gave the wallet another key would receive what is sent to it.
    if (airGapAccounts.some((account) => known.some((other) => isContradiction(account, other)))) {
      throw new KelvraErrorAirGapDeviceMismatch()
    }
    // Path and note together name a key, so the same path under two notes stays two entries.
    const keyOf = ({ path, note }: AirGapAccount) => JSON.stringify([path, note])
    // A later entry replaces an earlier one in its old position: stored A, B and exported B, C
    // give A, the new B, C.
    const accounts = [
      ...new Map([...known, ...airGapAccounts].map((account) => [keyOf(account), account])).values(),
    ]
    return txSaveDeviceWallet({
      tx,
      cloudSync,
      wallet: {
        id,
        type: WALLET_TYPE_QR,
        name,
        associatedDevice: dbDeviceId,
        xfp: stored?.xfp ?? xfp,
        airGapAccountsInfoRaw: JSON.stringify({ accounts }),
      },
    })
  })
  return buildCreateHDAndHWWalletResult({ db, ...added })
}
