import type BigNumber from 'bignumber.js'

export type PerpsDeposit = {
  txId: string
  /** Who signed the transaction. */
  owner: string
  /** In dollars, as all amounts here. */
  amount: BigNumber
}

export type PerpsWithdrawal = { to: string; amount: BigNumber }

/** Where the perpetuals exchange keeps its users' test dollars. */
export type PerpsVault = {
  /** Takes deposits. */
  address: string
  /** The contract of the test dollar. */
  dollar: string
  /** The tokens whose prices the markets follow, by the market's name; the empty one is the chain's coin. */
  tokens: Readonly<Record<string, string>>
  /** What has come in from this block on. The next question begins at `next`. */
  listDeposits: (fromBlock: number) => Promise<{ deposits: PerpsDeposit[]; next: number }>
  /** Is given all there ever were, and pays those that haven't gone out yet. */
  payOut: (withdrawals: readonly PerpsWithdrawal[]) => Promise<void>
}
