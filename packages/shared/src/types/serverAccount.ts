import type { EServerInteractedStatus } from '@shared/endpoints/serverEnums'
import type { ShownText } from '@shared/types/shownValues'

/** A coin: an output that nobody has spent yet. */
export type ServerUtxo = {
  txid: string
  vout: number
  /** In the smallest unit, as decimal text. */
  value: string
  address?: string
  /** The full derivation path of the address, where the server was asked by extended public key. */
  path?: string
  /** 0 while it waits for its block. */
  confirmations?: number
  /** Dynex: by these, the owner proves that an output is theirs. */
  globalIndex?: number
  txPubkey?: string
  prevOutPubkey?: string
}

/** Balances are whole numbers of the smallest unit; their `Parsed` twins count in coins. */
export type AccountDetails = {
  address: string
  balance?: string
  balanceParsed?: string
  frozenBalance?: string
  frozenBalanceParsed?: string
  totalBalance?: string
  totalBalanceParsed?: string
  netWorth?: ShownText
  /** The next nonce by the chain's confirmed transactions. */
  nonce?: number
  /** Cosmos: what signatures name the account by, beside its address. */
  accountNumber?: number
  isContract?: boolean
  utxoList?: ServerUtxo[]
  /** Coins that carry an inscription. */
  frozenUtxoList?: Pick<ServerUtxo, 'txid' | 'vout'>[]
}

export type ServerAddressBadge = {
  label: ShownText
  type?: string
  tip?: ShownText
  icon?: ShownText
}

export type ServerAddressBadges = {
  isScam?: boolean
  isContract?: boolean
  isCex?: boolean
  interacted?: EServerInteractedStatus
  label?: ShownText
  badges?: ServerAddressBadge[]
}

export type ServerAddressValidation = {
  isValid: boolean
  normalizedAddress?: string
  displayAddress?: string
}
