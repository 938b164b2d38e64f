/*
 * Checks signatures from a device and brings them into one form. The public key is recovered from
 * signature and digest, written as an address and compared with the account's. Message signatures
 * are taken apart first and go through the same check.
 */
import { concat, Signature, SigningKey, toBeHex } from 'ethers'
import { SignedOtherwiseError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { readDeviceSigned } from '../../base/hardware/readDeviceSigned'
import { writeKeyAddress } from '../addresses/cfxAddress'

const { addHexPrefix } = hexHelpers

/** What another key signs would come from another account. */
export function readDeviceSignature({
  r,
  s,
  v,
  digest,
  chainId,
  signerAddress,
}: {
  r: string
  s: string
  /** 0 or 1, or 27 and 28, as EVM networks have it. */
  v: string | number
  digest: string
  chainId: string
  signerAddress: string
}): Signature {
  // Padded to 32 bytes each, since a number written without its leading zeros would be too short
  // for a signature.
  const [fullR, fullS] = [r, s].map((part) => toBeHex(addHexPrefix(part), 32))
  // 0 and 27 leave no remainder and give parity 0, while 1 and 28 leave 1 and give parity 1.
  const signature = Signature.from({ r: fullR, s: fullS, yParity: Number(v) % 27 === 0 ? 0 : 1 })
  const publicKey = SigningKey.recoverPublicKey(digest, signature)
  // The comparison is exact, so `signerAddress` must be in the short form that `writeKeyAddress`
  // gives, without a type part.
  if (writeKeyAddress({ publicKey, chainId }) !== signerAddress) {
    throw new SignedOtherwiseError(`The signature isn’t that of ${signerAddress}`)
  }
  return signature
}

/** Ends with 0 or 1, as sites expect it. */
export function readDeviceMessageSignature({
  signature,
  ...signed
}: {
  signature: string
  digest: string
  chainId: string
  signerAddress: string
}): string {
  return readDeviceSigned(() => {
    // ethers gives `v` as 27 or 28, whichever way the last byte was written. The check below turns
    // it back into a parity of 0 or 1.
    const { r, s, v } = Signature.from(addHexPrefix(signature))
    const { yParity } = readDeviceSignature({ r, s, v, ...signed })
    return concat([r, s, toBeHex(yParity, 1)])
  })
}
