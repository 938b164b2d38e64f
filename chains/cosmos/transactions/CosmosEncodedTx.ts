export type CosmosCoin = { denom: string; amount: string }

/** A message as people and older devices read it: with the fields' names in snake_case. */
export type CosmosAminoMsg = { type: string; value: unknown }

/** The same message as blocks hold it; the value is hex. */
export type CosmosProtoMsg = { typeUrl: string; value: string }

/** Both forms of a transaction's messages, in the same order. */
export type CosmosTxMsgs = { aminoMsgs: CosmosAminoMsg[]; protoMsgs: CosmosProtoMsg[] }

/** What the older way of signing covers. Numbers are decimal texts. */
export type CosmosAminoSignDoc = {
  chain_id: string
  account_number: string
  sequence: string
  fee: { amount: CosmosCoin[]; gas: string }
  msgs: CosmosAminoMsg[]
  memo: string
}

/** What the newer way covers: the transaction's own bytes, as hex. Only sites ask for it. */
export type CosmosDirectSignDocHex = {
  bodyBytes: string
  authInfoBytes: string
  chainId: string
  accountNumber: string
}

export type CosmosSignDoc = CosmosAminoSignDoc | CosmosDirectSignDocHex

export type CosmosEncodedTx = {
  mode: 'amino' | 'direct'
  signDoc: CosmosSignDoc
  /** Missing in what sites built. */
  msg?: CosmosTxMsgs
}
