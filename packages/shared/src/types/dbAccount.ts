import type { EDBAccountType } from '@shared/enums/accountRecordType'

/** A stored account. It may serve several networks of its implementation. */
export type DBAccount = {
  id: string
  name: string
  /** Missing on the account that stands for all networks. */
  type?: EDBAccountType
  /** Empty on imported simple accounts and on external ones. */
  path: string
  relPath?: string
  template?: string
  pathIndex?: number
  /** HD, hardware and QR accounts belong to one. */
  indexedAccountId?: string
  coinType: string
  impl: string
  pub: string
  /** Empty where the account has an address for each network. */
  address: string
  /** By network id, or by relative path on UTXO chains. */
  addresses: Record<string, string>
  xpub?: string
  xpubSegwit?: string
  createAtNetwork?: string
  /** The networks the account is limited to. Empty or missing: all of its implementation. */
  networks?: string[]
  connectionInfoRaw?: string
  /** External accounts: network id or implementation to addresses joined by ",". */
  connectedAddresses?: Record<string, string>
  selectedAddress?: Record<string, number>
  accountOrderSaved?: number
}
