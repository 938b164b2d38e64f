/**
 * Holds account strings for one wallet and one derivation template.
 */
export type DBAccountDerivation = {
  id: string
  walletId: string
  template: string
  accounts: string[]
}
