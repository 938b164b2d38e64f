/** A key that an air-gap device exported. */
export type AirGapAccount = {
  path: string
  publicKey?: string
  extendedPublicKey?: string
  /** Tells apart the derivation styles of accounts on one path. */
  note?: string
}

export type AirGapAccountsInfo = {
  accounts: AirGapAccount[]
}

/** An air-gap device, as its QR code describes it. */
export type QrDevice = {
  /** The same for all wallets of the device. */
  deviceId: string
  name: string
  deviceType?: string
  /** The root fingerprint of the wallet that was open. */
  xfp: string
  /** Only a passphrase opens this wallet. */
  isHiddenWallet?: boolean
}
