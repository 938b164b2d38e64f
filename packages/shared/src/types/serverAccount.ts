import type { EServerInteractedStatus } from '@shared/endpoints/serverEnums'

/** Balances are whole numbers of the smallest unit; their `Parsed` twins count in coins. */
export type AccountDetails = {
  address: string
  balance?: string
  balanceParsed?: string
  frozenBalance?: string
  frozenBalanceParsed?: string
  totalBalance?: string
  totalBalanceParsed?: string
  netWorth?: string
  /** The next nonce by the chain's confirmed transactions. */
  nonce?: number
  isContract?: boolean
}

export type ServerAddressBadge = { label: string; type?: string; tip?: string; icon?: string }

export type ServerAddressBadges = {
  isScam?: boolean
  isContract?: boolean
  isCex?: boolean
  interacted?: EServerInteractedStatus
  label?: string
  badges?: ServerAddressBadge[]
}

export type ServerAddressValidation = {
  isValid: boolean
  normalizedAddress?: string
  displayAddress?: string
}
