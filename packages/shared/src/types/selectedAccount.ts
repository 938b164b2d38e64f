/** What is chosen in one slot of an account selector. */
export type SelectedAccount = {
  walletId?: string
  /** An account of an HD, hardware or QR wallet. */
  indexedAccountId?: string
  /** An imported, watch-only or external account. */
  othersWalletAccountId?: string
  networkId?: string
  deriveType?: string
  /** The wallet whose accounts the list shows. */
  focusedWallet?: string
}
