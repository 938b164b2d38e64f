import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBDevice } from '@shared/types/dbDevice'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import type { LocalDbReader } from '../storage/LocalDatabase'
import { getDevice } from './getDevices'

/** Devices that were stored without a uuid are known by their own id alone. */
export const findDeviceByRawId = ({
  db,
  rawDeviceId,
  uuid,
}: {
  db: LocalDbReader
  rawDeviceId: string
  uuid?: string
}): DBDevice | undefined =>
  db
    .getAll({ store: 'Device' })
    .find((device) => device.deviceId === rawDeviceId && (!uuid || !device.uuid || device.uuid === uuid))

/**
 * The record of a physical device. After a reset a device reports a new id of its own; it is the same one when it still
 * opens a wallet that was stored with it.
 */
export async function getExistingDevice({
  db,
  rawDeviceId,
  uuid,
  standardWalletXfp,
  getFirstEvmAddressFn,
}: {
  db: LocalDbReader
  rawDeviceId: string
  uuid?: string
  /** Bitcoin-only firmware tells this, and no EVM address. */
  standardWalletXfp?: string
  /** Asks the device, so it is called only when nothing else tells. */
  getFirstEvmAddressFn?: () => Promise<string | null | undefined>
}): Promise<RefilledDevice | undefined> {
  if (!rawDeviceId) return undefined
  const known = findDeviceByRawId({ db, rawDeviceId, uuid })
  if (known) return getDevice({ db, id: known.id })

  const sameUuid = db.getAll({ store: 'Device' }).filter((device) => uuid && device.uuid === uuid)
  if (sameUuid.length === 0) return undefined
  const deviceIds = new Set(sameUuid.map(({ id }) => id))
  const wallets = db
    .getAll({ store: 'Wallet' })
    .filter(
      (wallet) =>
        accountHelpers.isHwWallet({ walletId: wallet.id }) &&
        !accountHelpers.isHwHiddenWallet({ wallet }) &&
        deviceIds.has(wallet.associatedDevice ?? ''),
    )
    .toSorted((a, b) => b.walletNo - a.walletNo)
  const findByAddress = async () => {
    const firstEvmAddress = (await getFirstEvmAddressFn?.())?.toLowerCase()
    return wallets.find(
      (wallet) => firstEvmAddress && wallet.firstEvmAddress?.toLowerCase() === firstEvmAddress,
    )
  }
  const newest =
    wallets.find(({ xfp }) => standardWalletXfp && xfp === standardWalletXfp) ?? (await findByAddress())
  return newest?.associatedDevice ? getDevice({ db, id: newest.associatedDevice }) : undefined
}
