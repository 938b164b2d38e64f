import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import type { EOutputsTypeForCoinSelect } from '@shared/enums/coinSelectOutputs'

// The body of a Bitcoin-family transaction. Amounts are in the smallest unit, as decimal texts.

export type BtcTxInput = {
  txid: string
  vout: number
  value: string
  address: string
  /** The address's full derivation path, or an empty text. */
  path: string
}

type BtcTxOutputPayload = {
  isChange?: boolean
  /** Where the change address stands. */
  bip44Path?: string
  /** A text to write into the chain. */
  opReturn?: string
  /** What a site pays in place of an address, as hex. */
  script?: string
}

export type BtcTxOutput = {
  /** Empty for a text. */
  address: string
  value: string
  payload?: BtcTxOutputPayload
}

/** A coin that may be spent. */
export type BtcInputForCoinSelect = {
  txId: string
  vout: number
  amount: string
  address: string
  path: string
  encoding: EAddressEncodings
  /** It waits for its block. */
  isWaiting?: boolean
}

/** How an address is paid. */
type BtcOutputScript = {
  address: string
  /** In bytes. */
  scriptLength: number
  /** The network takes no less. */
  dustLimit: string
}

export type BtcOutputForCoinSelect = BtcOutputScript & {
  type: EOutputsTypeForCoinSelect
  value: string
  /** The text of an `OpReturn` output. */
  script?: string
}

/** An input of a partially signed transaction that an account signs. */
export type BtcInputToSign = {
  index: number
  publicKey: string
  address: string
  /** What the transaction asks the signature to cover, where it says so. */
  sighashTypes?: number[]
}

/** A PSBT in which others take part, or which they can still change: what the account gives, and gets for sure. */
export type BtcPsbtShare = {
  given: string
  returned: string
  /** Names of the signatures that cover only a part. */
  partialSignatures: string[]
}

export type BtcEncodedTx = {
  inputs: BtcTxInput[]
  outputs: BtcTxOutput[]
  /** All coins that the inputs were chosen from. Empty for a transaction that came as a PSBT, as is the next one. */
  inputsForCoinSelect: BtcInputForCoinSelect[]
  outputsForCoinSelect: BtcOutputForCoinSelect[]
  /** Where the rest goes. Missing for a PSBT. */
  changeForCoinSelect?: BtcOutputScript & { path: string }
  fee: string
  /** Virtual bytes. */
  txSize?: number
  /** Both only for a transaction that came as a PSBT. */
  psbtHex?: string
  inputsToSign?: BtcInputToSign[]
  disabledCoinSelect?: boolean
  psbtShare?: BtcPsbtShare
  /** What a site would pay for a virtual byte. The user may choose another rate. */
  suggestedFeeRate?: string
}
