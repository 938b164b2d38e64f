import { readNodeWords } from '@chains/base/nodes/readNodeWords'
import { readNodeRefusal } from '@chains/cosmos/payments/readNodeRefusal'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/**
 * Sends what a site had signed, and gives its id. Unless the network has refused it, it may be out: after an error, the
 * site would have the user pay once more.
 */
export async function sendForSite({
  bytes,
  send,
}: {
  bytes: Uint8Array
  send: () => Promise<string>
}): Promise<string> {
  try {
    return await send()
  } catch (error) {
    const isRefused = readNodeWords(error) !== undefined && readNodeRefusal(error)?.kind !== 'known'
    if (isRefused) throw error
    return bytesHelpers.bytesToHex(sha256(bytes)).toUpperCase()
  }
}
