export type DBWalletType = 'hd' | 'hw' | 'qr' | 'imported' | 'watching' | 'external'

/** A stored wallet. */
export type DBWallet = {
  id: string
  name: string
  /** JSON text. */
  avatar?: string
  type: DBWalletType
  /** The recovery phrase was written down. */
  backuped: boolean
  /** Ids, for the wallets that hold single accounts. */
  accounts: string[]
  walletNo: number
  walletOrderSaved?: number
  /** Counters by name. */
  nextIds: Record<string, number>
  associatedDevice?: string
  isTemp?: boolean
  isMocked?: boolean
  passphraseState?: string
  firstEvmAddress?: string
  hash?: string
  xfp?: string
  airGapAccountsInfoRaw?: string
  deprecated?: boolean
}
