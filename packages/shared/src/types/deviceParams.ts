import type { EConfirmOnDeviceType } from '@shared/enums/confirmOnDevice'
import type { DBWallet } from '@shared/types/dbWallet'
import type { RefilledDevice } from '@shared/types/refilledRecords'

/** Goes into every call to a hardware device. */
export type DeviceCommonParams = {
  /** Missing on a standard wallet. */
  passphraseState?: string
  useEmptyPassphrase: boolean
}

/** What a call to a hardware wallet has to know of the wallet and its device. */
export type DeviceParams = {
  confirmOnDevice?: EConfirmOnDeviceType
  /** With the connect id that fits the call. */
  dbDevice: RefilledDevice
  dbWallet: DBWallet
  deviceCommonParams: DeviceCommonParams
}
