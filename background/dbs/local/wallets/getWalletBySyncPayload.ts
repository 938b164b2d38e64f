/*
 * Matches a synced description against local wallets: HD wallets by hash, hardware and QR wallets
 * by way of their device. Other types find nothing.
 */
import { WALLET_TYPE_HD, WALLET_TYPE_HW, WALLET_TYPE_QR } from '@shared/constants/walletTypes'
import type { DBWalletType } from '@shared/types/dbWallet'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { getDeviceByQuery } from '../devices/getDeviceByQuery'
import type { LocalDbReader } from '../storage/LocalDatabase'

/** How a synced wallet is found on another phone. */
export type WalletSyncPayload = {
  walletType: DBWalletType
  walletHash?: string
  hwDeviceId?: string
  passphraseState?: string
}

export async function getWalletBySyncPayload({
  db,
  wallets,
  payload,
}: {
  db: LocalDbReader
  wallets: RefilledWallet[]
  payload?: WalletSyncPayload
}): Promise<RefilledWallet | undefined> {
  if (!payload) return undefined
  const { walletType, walletHash, hwDeviceId, passphraseState } = payload
  if (walletType === WALLET_TYPE_HD) {
    // The hash must be present as well as equal, or a wallet without one would match a payload
    // without one.
    return wallets.find(({ type, hash }) => type === walletType && hash && hash === walletHash)
  }
  if (walletType !== WALLET_TYPE_HW && walletType !== WALLET_TYPE_QR) return undefined
  // Local device ids differ between phones, so the device is looked up by the id it reports
  // itself, and its local id is then compared with the wallets.
  const device = await getDeviceByQuery({ db, featuresDeviceId: hwDeviceId })
  if (!device) return undefined
  return wallets.find(
    (wallet) =>
      wallet.type === walletType &&
      wallet.associatedDevice === device.id &&
      (!passphraseState || wallet.passphraseState === passphraseState),
  )
}
