/*
 * Writes a transaction in RLP, in two steps around the signing. The caller signs `digest`, the
 * hash of the fields alone, and passes the signature to `attach`, which wraps those same fields
 * for sending.
 */
import { encodeRlp, keccak256, toBeArray } from 'ethers'
import { KelvraLocalError } from '@shared/errors'
import type { SignedTx } from '@shared/types/signedTx'
import { readQuantity } from '../../base/numbers/readQuantity'
import { toHexAddress } from '../addresses/cfxAddress'
import type { CfxEncodedTx } from '../transactions/encodedTx'

// Transactions by the Conflux Protocol Specification, in RLP.

type Signature = { r: string; s: string; yParity: number }

/** The bytes of a transaction: `digest` is signed, and `attach` puts the signature to them. Nothing is filled in. */
export function writeTx({ encodedTx, chainId }: { encodedTx: CfxEncodedTx; chainId: string }): {
  digest: string
  attach: (signature: Signature) => SignedTx<CfxEncodedTx>
} {
  // The chain id is among the signed fields, so a transaction made for another network, or one
  // without a chain id, stops here.
  if (encodedTx.chainId !== Number(chainId)) {
    throw new KelvraLocalError(`Made for Conflux network ${encodedTx.chainId}, not for ${chainId}`)
  }
  const { to, data = '0x', gas, gasLimit = gas, value = '0x0' } = encodedTx
  // RLP wants numbers without leading zeros: 0 becomes no bytes at all, and 1029 becomes the two
  // bytes 04 05.
  const write = (name: string, quantity: unknown) => toBeArray(readQuantity({ name, value: quantity }))
  // The order is part of the format: a swapped pair would give another digest and another meaning.
  const fields = [
    write('nonce', encodedTx.nonce),
    write('gas price', encodedTx.gasPrice),
    write('gas limit', gasLimit),
    to ? toHexAddress({ address: to, chainId }) : '0x',
    write('value', value),
    write('storage limit', encodedTx.storageLimit),
    write('epoch', encodedTx.epochHeight),
    write('chain id', chainId),
    data,
  ]
  return {
    digest: keccak256(encodeRlp(fields)),
    attach: ({ r, s, yParity }) => {
      // The fields stay a list of their own inside the outer one, followed by parity, r and s. The
      // transaction's id is the hash of this whole, so it differs from `digest`.
      const rawTx = encodeRlp([fields, ...[yParity, r, s].map((part) => toBeArray(part))])
      return { txid: keccak256(rawTx), rawTx, encodedTx }
    },
  }
}
