import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { validateBtcAddress } from '../sdk/addresses'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { verifyBip322 } from './bip322'
import { isEcdsaMessageSignature, verifyEcdsaMessage } from './ecdsaMessage'

/** Whether the address signed the text. The signature itself tells its form; one that can't be read is none. */
export function verifyBtcMessage({
  network,
  message,
  address,
  signature,
}: {
  network: BtcForkNetwork
  message: string
  address: string
  /** Base64, or hex. */
  signature: string
}): boolean {
  const text = signature.trim()
  const { encoding, normalizedAddress } = validateBtcAddress({ network, address: address.trim() })
  if (!encoding) return false
  try {
    const bytes = bytesHelpers.toBuffer(text, /^[0-9a-f]+$/i.test(text) ? 'hex' : 'base64')
    const params = { network, message, address: normalizedAddress, encoding, signature: bytes }
    return isEcdsaMessageSignature(bytes) ? verifyEcdsaMessage(params) : verifyBip322(params)
  } catch {
    return false
  }
}
