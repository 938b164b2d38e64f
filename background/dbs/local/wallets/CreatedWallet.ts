import type { RefilledDevice, RefilledIndexedAccount, RefilledWallet } from '@shared/types/refilledRecords'

export type CreatedWallet = {
  wallet: RefilledWallet
  /** The one that was added with the wallet. A mocked wallet has none. */
  indexedAccount?: RefilledIndexedAccount
  /** Of a hardware or QR wallet. */
  device?: RefilledDevice
  /** The wallet was there already. */
  isOverrideWallet?: boolean
}
