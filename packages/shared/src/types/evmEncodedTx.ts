/** The body of an EVM transaction, filled in step by step. Quantities are hex texts but for the nonce. */
export type EvmEncodedTx = {
  from?: string
  /** A contract, unless native coins are sent. */
  to?: string
  value?: string
  data?: string
  nonce?: number
  /** The gas limit, as nodes name it and as signers name it. */
  gas?: string
  gasLimit?: string
  gasPrice?: string
  maxFeePerGas?: string
  maxPriorityFeePerGas?: string
  chainId?: number | string
  accessList?: { address: string; storageKeys: string[] }[]
}
