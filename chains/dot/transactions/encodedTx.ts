import { KelvraLocalError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/** What is signed of a transaction, in the form in which sites and signers of this family exchange it. */
export type DotEncodedTx = {
  address: string
  /** The block from which on it can get in. */
  blockHash: string
  blockNumber: string
  era: string
  genesisHash: string
  /** The call: what the transaction does. */
  method: string
  nonce: string
  specVersion: string
  transactionVersion: string
  tip: string
  signedExtensions: string[]
  version: number
  specName?: string
  chainName?: string
  /** Several hundred KB. Only whoever signs gets it; what is kept has the empty text. */
  metadataRpc: string
  /** 1, with the hash beside it, for a signer that checks the network's description itself. */
  mode?: number
  metadataHash?: string
  feeInfo?: FeeInfoUnit
  isFromDapp?: boolean
}

const hexFields = [
  'blockHash',
  'blockNumber',
  'era',
  'genesisHash',
  'method',
  'nonce',
  'specVersion',
  'transactionVersion',
  'tip',
] as const

const checkIsEncodedTx = (value: unknown): value is DotEncodedTx =>
  isPlainObject(value) &&
  typeof value.address === 'string' &&
  hexFields.every((name) => hexHelpers.isHexString(value[name]))

export function readEncodedTx(value: unknown): DotEncodedTx {
  if (!checkIsEncodedTx(value)) throw new KelvraLocalError('This is no transaction of a Polkadot network')
  // The fee would be taken in a token that nobody shows.
  if ('assetId' in value && value.assetId) {
    throw new KelvraLocalError('The site wants the network fee paid in another token, which isn’t supported')
  }
  return { ...value, metadataRpc: value.metadataRpc ?? '' }
}
