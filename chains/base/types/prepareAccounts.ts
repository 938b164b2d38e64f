import type { EncryptedCredential } from '@secret/index'
import type { HardwareErrorPayload } from '@shared/errors/HardwareErrorPayload'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DeviceParams } from '@shared/types/deviceParams'

export type PrepareIndexedAccountsParams = {
  indexes: number[]
  names?: string[]
  deriveInfo: AccountDeriveInfo
  /** The accounts are only shown to be compared, not stored. */
  isVerifyAddressAction?: boolean
}

export type PrepareHdAccountsParams = PrepareIndexedAccountsParams & { password: string }

/** An air-gap wallet needs no password; its parameters have the HD form. */
export type PrepareQrAccountsParams = PrepareHdAccountsParams

/** What a device told beside an address. Two wallets differ in their root fingerprint. */
export type HwExtraInfo = { rootFingerprint?: number }

/** What some chains' devices have to know beside the path: one path has several addresses there. */
export type HwAddressOptions = { prefix?: string; scheme?: string; useTweak?: boolean; chainName?: string }

/** One address of a device that is asked for addresses of several chains at once. */
export type HwAllNetworkAddressRequest = HwAddressOptions & {
  network: string
  path: string
  showOnKelvra: boolean
}

export type HwAllNetworkAddressPayload = {
  address?: string
  publicKey?: string
  xpub?: string
  xpubSegwit?: string
  node?: Record<string, unknown>
  root_fingerprint?: number
  [field: string]: unknown
}

/** One answer of a device that was asked for addresses of several chains at once. */
export type HwAllNetworkAddress = HwAddressOptions & { network: string; path: string } & (
    | { success: false; payload: HardwareErrorPayload }
    | { success?: true; payload?: HwAllNetworkAddressPayload }
  )

/** Bitcoin: the address to receive at now. */
export type PrepareAccountsChainExtraParams = { receiveAddressPath?: string }

export type PrepareHardwareAccountsParams = PrepareIndexedAccountsParams & {
  deviceParams: DeviceParams
  /** What the device has told already. */
  hwAllNetworkPrepareAccountsResponse?: HwAllNetworkAddress[]
  chainExtraParams?: PrepareAccountsChainExtraParams
}

export type PrepareImportedAccountsParams = {
  password: string
  name?: string
  importedCredential: EncryptedCredential
  networks?: string[]
  createAtNetwork: string
  deriveInfo?: AccountDeriveInfo
}

export type PrepareWatchingAccountsParams = {
  /** An address or an extended public key. */
  address: string
  pub?: string
  xpub?: string
  /** By relative path. */
  addresses?: Record<string, string>
  name?: string
  networks?: string[]
  createAtNetwork: string
  deriveInfo?: AccountDeriveInfo
  /** The account of an address that was opened from a link. */
  isUrlAccount?: boolean
}

/** Each kind of wallet takes its own form. */
export type PrepareAccountsParams =
  | PrepareHdAccountsParams
  | PrepareHardwareAccountsParams
  | PrepareImportedAccountsParams
  | PrepareWatchingAccountsParams

/** An account that isn't stored yet. The additions never are. */
export type PreparedAccount = DBAccount & {
  addressDetail?: AccountAddressDetail
  existsInDb?: boolean
  displayAddress?: string
  __hwExtraInfo__?: HwExtraInfo
}
