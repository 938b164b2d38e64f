import { recoverAddress, Signature } from 'ethers'
import { SignedOtherwiseError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { readDeviceSigned } from '../../base/hardware/readDeviceSigned'
import { hashMessage } from '../core/hashMessage'

/** A device's signature in the form that dapps expect. Refuses one of another message or account. */
export function readDeviceMessageSignature({
  unsignedMsg: { type, message },
  signature,
  signerAddress,
}: {
  unsignedMsg: UnsignedMessage
  /** Hex with or without "0x". */
  signature: string
  signerAddress: string
}): string {
  const digest = hashMessage({ messageType: type, message })
  const expected = signerAddress.toLowerCase()
  return readDeviceSigned(() => {
    const read = Signature.from(hexHelpers.addHexPrefix(signature))
    const signer = recoverAddress(digest, read).toLowerCase()
    if (signer === expected) return read.serialized
    throw new SignedOtherwiseError(`EVM Signer address not match: ${expected}, ${signer}`)
  })
}
