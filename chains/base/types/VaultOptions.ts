import type { VaultBackground } from './VaultBackground'

/** What a vault is for: a network, and a wallet's account, a wallet or neither. */
export type VaultOptions = {
  backgroundApi: VaultBackground
  networkId: string
  /** Empty on vaults of a wallet or a chain only. */
  accountId: string
  /** Taken from the account when left out. */
  walletId?: string
  isChainOnly?: boolean
  isWalletOnly?: boolean
}
