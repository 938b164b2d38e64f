/** The database's one record about itself. */
export type DBContext = {
  id: string
  nextHD: number
  nextWalletNo: number
  /** Proves the app password. Plain while none is set. */
  verifyString: string
  networkOrderChanged: boolean
  backupUUID: string
  nextSignatureMessageId: number
  nextSignatureTransactionId: number
  nextConnectedSiteId: number
}
