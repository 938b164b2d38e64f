import { KelvraInternalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { TransferInfo } from '@shared/types/transferInfo'

// The body of a Cardano transaction. Amounts are in the smallest unit, as decimal texts.

/** A unit is the hex of the token's policy, which has 56 digits, and of its name. */
export type AdaAsset = { unit: string; quantity: string }

export type AdaCoin = {
  txid: string
  vout: number
  amount: string
  assets: AdaAsset[]
  address: string
  /** The address's full derivation path. */
  path: string
  /** For its block: what it comes from may still fail. */
  isWaiting?: boolean
}

export type AdaOutput = {
  address: string
  amount: string
  assets: AdaAsset[]
  /** It returns to the account. */
  isChange?: boolean
}

/** All hex. */
export type AdaTx = {
  /** What is signed, and what the id is made of. */
  body: string
  /** Signatures and scripts that came with a site's transaction. */
  witnesses?: string
  /** What follows them there. */
  rest?: string
  /** Coins of the account that are lost only if a program fails. */
  collateral?: AdaCoin[]
}

/** Where change goes, in the form in which devices take it. */
export type ChangeAddressAda = {
  address: string
  addressParameters: { path: string; addressType: number; stakingPath: string }
}

export type EncodedTxAda = {
  /** The account's own. */
  inputs: AdaCoin[]
  outputs: AdaOutput[]
  fee: string
  /** What the account has less afterwards. */
  totalSpent: string
  /** In coins. */
  totalFeeInNative: string
  tx: AdaTx
  changeAddress: ChangeAddressAda
  signOnly: boolean
  /** What a site's transaction takes out of the account's earnings. */
  withdrawn?: string
  /** Of a site's transaction. */
  transferInfo?: TransferInfo
}

const isEncodedTxAda = (value: unknown): value is EncodedTxAda =>
  isPlainObject(value) &&
  Array.isArray(value.inputs) &&
  Array.isArray(value.outputs) &&
  isPlainObject(value.tx) &&
  typeof value.tx.body === 'string' &&
  typeof value.fee === 'string'

export function readEncodedTx(encodedTx: unknown): EncodedTxAda {
  if (!isEncodedTxAda(encodedTx)) throw new KelvraInternalError('Not a Cardano transaction')
  return encodedTx
}
