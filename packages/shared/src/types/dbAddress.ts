/** Tells which accounts an address belongs to. */
export type DBAddress = {
  id: string
  /** Wallet id to the id of its account or indexed account. */
  wallets: Record<string, string>
}
