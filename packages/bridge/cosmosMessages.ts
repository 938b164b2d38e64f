/** The key of an account, as a site sees it on one chain. Bytes are hex. */
export type CosmosSiteKey = {
  name: string
  algo: 'secp256k1'
  pubKey: string
  address: string
  bech32Address: string
}

export type CosmosSignature = {
  pub_key: { type: 'tendermint/PubKeySecp256k1'; value: string }
  /** Base64, like the key. */
  signature: string
}

/** What the newer way of signing covers. Bytes are hex. */
export type CosmosDirectDocument = {
  bodyBytes: string
  authInfoBytes: string
  chainId: string
  accountNumber: string
}

/** What the wallet tells pages in the scope `cosmos`. The parameters are missing for a site that isn't connected. */
export type CosmosEvent =
  | { method: 'wallet_events_accountChanged'; params?: CosmosSiteKey }
  | { method: 'wallet_events_networkChange'; params?: string }
