import type { EDBAccountType } from '@shared/enums/accountRecordType'

// What the previous version kept in its database. Nothing here is ever written by this one.

export type V4DBContext = {
  id: string
  nextHD: number
  /** The plain marker while there was no password, else the marker encrypted under it, as bare hex. */
  verifyString: string
  networkOrderChanged: boolean
  pendingWallets: string[]
  backupUUID: string
}

export type V4DBCredential = {
  /** Of the HD wallet or the imported account. */
  id: string
  /** JSON text of `V4HdCredential` or `V4ImportedCredential`. */
  credential: string
}

/** Hex of what `encryptAsync` gives for the language, the length, the entropy and padding. */
export type V4HdCredential = { entropy: string }

/** Hex of what `encryptAsync` gives for the raw key. */
export type V4ImportedCredential = { privateKey: string }

export type V4DBWallet = {
  id: string
  name: string
  avatar?: string
  type: string
  backuped: boolean
  /** Ids. */
  accounts: string[]
  nextAccountIds: Record<string, number>
  /** A device's id. */
  associatedDevice?: string
  deviceType?: string
  passphraseState?: string
}

export type V4DBAccount = {
  id: string
  name: string
  type: EDBAccountType
  coinType: string
  path: string
  template?: string
  address: string
  pub?: string
  xpub?: string
}

export type V4DBDevice = {
  id: string
  name: string
  mac: string
  uuid: string
  deviceId: string
  deviceType: string
  /** JSON texts. */
  features: string
  payloadJson: string
  createdAt: number
  updatedAt: number
}

export type V4DBAccountDerivation = { id: string; walletId: string; template: string; accounts: string[] }

export type V4DBNetwork = {
  id: string
  name: string
  impl: string
  symbol: string
  logoURI?: string
  enabled: boolean
  feeSymbol: string
  decimals: number
  feeDecimals: number
  balance2FeeDecimals: number
  rpcURL: string
  position: number
  curve?: string
  explorerURL?: string
}

export type V4DBToken = {
  id: string
  name: string
  networkId: string
  tokenIdOnNetwork: string
  symbol: string
  decimals: number
  logoURI: string
}
