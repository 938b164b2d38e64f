// What the user signed or connected to. Ids count up; times are milliseconds since 1970.

export type DBSignedMessage = {
  id: string
  networkId: string
  /** The host that asked. */
  title: string
  address: string
  contentType: 'json' | 'text'
  message: string
  createdAt: number
}

export type DBSignedTransaction = {
  id: string
  networkId: string
  /** The host that asked. */
  title: string
  address: string
  /** JSON text of the transaction's data. */
  dataStringify: string
  hash: string
  createdAt: number
}

export type DBConnectedSite = {
  id: string
  url: string
  /** The networks and addresses of the connected accounts, position by position. */
  networkIds: string[]
  addresses: string[]
  createdAt: number
}
