/*
 * Looks up the model and firmware type of a hardware wallet's device, in the form that
 * splitNetworksByWallet takes.
 */
import { deviceHelpers } from '@hardware-sdk/deviceHelpers'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { LocalDb } from '../../../dbs/local/createLocalDb'
import type { WalletDevice } from './splitNetworksByWallet'

/** What a hardware wallet's device can hold depends on its model and its firmware. */
export async function getWalletDevice({
  localDb,
  walletId,
}: {
  localDb: LocalDb
  walletId: string | undefined
}): Promise<WalletDevice | undefined> {
  if (!accountHelpers.isHwWallet({ walletId })) return undefined
  const device = await localDb.getWalletDeviceSafe({ walletId })
  // Undefined here too: splitNetworksByWallet then applies no device rules, and so leaves out no
  // network of a hardware wallet.
  if (!device) return undefined
  const firmwareType = await deviceHelpers.getFirmwareType({ features: device.featuresInfo })
  return { deviceType: device.deviceType, firmwareType }
}
