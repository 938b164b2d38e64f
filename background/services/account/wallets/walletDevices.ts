/*
 * Answers questions about the hardware device behind a wallet or account. The functions share no
 * state: each looks the device up in the local database anew, and a device that isn't found gives
 * an answer rather than an error.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { deviceHelpers } from '@hardware-sdk/deviceHelpers'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import { EFirmwareType } from '@shared/enums/firmwareType'
import type { RefilledDevice } from '@shared/types/refilledRecords'

type Background = { backgroundApi: BackgroundApi }

/** A standard wallet that only holds the place of hidden ones doesn't count. */
export async function existsHwStandardWallet({
  backgroundApi: { localDb },
  connectId,
  deviceId,
}: Background & { connectId?: string; deviceId?: string }): Promise<boolean> {
  const device = await localDb.getDeviceByQuery({ connectId, featuresDeviceId: deviceId })
  // Without a known device there can be no wallet of it, so the answer is no.
  if (!device) return false
  const wallets = await localDb.getNormalHwWalletInSameDevice({
    associatedDevice: device.id,
    excludeMocked: true,
  })
  return wallets.length > 0
}

export async function getAccountDeviceSafe({
  backgroundApi: { localDb },
  accountId,
}: Background & { accountId: string }): Promise<RefilledDevice | null> {
  // The account id contains that of its wallet, so no account record has to be loaded.
  const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
  return (await localDb.getWalletDeviceSafe({ walletId })) ?? null
}

export async function isBtcOnlyFirmwareByWalletId({
  backgroundApi: { localDb },
  walletId,
  featuresInfo,
}: Background & {
  walletId: string
  /** What the caller knows of the device already. */
  featuresInfo?: DeviceFeatures
}): Promise<boolean> {
  if (!accountHelpers.isHwWallet({ walletId })) return false
  // Features that the caller brings save the lookup. If neither source has any, getFirmwareType is
  // asked with undefined.
  const features = featuresInfo ?? (await localDb.getWalletDeviceSafe({ walletId }))?.featuresInfo
  const firmwareType = await deviceHelpers.getFirmwareType({ features })
  return firmwareType === EFirmwareType.BitcoinOnly
}
