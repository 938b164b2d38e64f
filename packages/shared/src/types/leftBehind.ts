/** What a payment of the whole balance leaves in the account, in coins. */
export type LeftBehind = {
  /** The balance consists of more small amounts than one payment takes. */
  tooMany: string
  /** Amounts that cost more than they bring. */
  tooSmall: string
}
