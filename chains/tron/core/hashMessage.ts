import { concat, keccak256, toUtf8Bytes } from 'ethers'
import { EMessageTypesTron } from '@shared/enums/messageTypes'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

export const TRON_MESSAGE_PREFIX = '\u0019TRON Signed Message:\n'

/** What a signature of the message covers, as hex with "0x". */
export function hashMessage({ type, message }: { type: string; message: string }): string {
  switch (type) {
    case EMessageTypesTron.SIGN_MESSAGE:
      // Hex, mostly a hash. Its length is given as 32 whatever it is: verifiers expect that.
      return hash('32', bytesHelpers.hexToBytes(message))
    case EMessageTypesTron.SIGN_MESSAGE_V2: {
      const bytes = toUtf8Bytes(message)
      return hash(String(bytes.length), bytes)
    }
    default:
      throw new KelvraLocalError('Unsupported message type')
  }
}

const hash = (length: string, bytes: Uint8Array): string =>
  keccak256(concat([toUtf8Bytes(TRON_MESSAGE_PREFIX + length), bytes]))
