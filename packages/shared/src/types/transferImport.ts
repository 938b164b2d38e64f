export type TransferImportError = {
  /** Names the step that failed. */
  category: string
  walletId: string
  accountId: string
  /** Empty where no network has part in it. */
  networkInfo: string
  error: string
  /** What the user knows it by. */
  name?: string
}

export type TransferImportTotals = {
  defaultNetworks: { networkId: string; deriveType: string }[]
  /** By the ids of the selected wallets. */
  hdWallets: Record<string, { accountsCount: number; walletId: string; walletItemId: string }>
  importedAccounts: { accountsCount: number }
  watchingAccounts: { accountsCount: number }
}

/** In accounts. */
export type TransferImportProgress = {
  total: number
  current: number
  isImporting: boolean
  /** For developers. */
  totalDetailInfo?: TransferImportTotals
  /** Once it is done. */
  stats?: { errorsInfo: TransferImportError[]; progressTotal: number; progressCurrent: number }
}
