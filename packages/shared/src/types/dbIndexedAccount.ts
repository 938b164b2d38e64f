/** One account number of an HD, hardware or QR wallet, with its accounts on all networks. */
export type DBIndexedAccount = {
  id: string
  idHash: string
  walletId: string
  name: string
  index: number
  orderSaved?: number
}
