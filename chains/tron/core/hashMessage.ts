import { concat, keccak256, toUtf8Bytes } from 'ethers'
import { EMessageTypesTron } from '@shared/enums/messageTypes'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

type Message = { type: string; message: string }

export const TRON_MESSAGE_PREFIX = '\u0019TRON Signed Message:\n'

/** Messages of the first version are hex, mostly a hash. The others are text. */
export function getMessageBytes({ type, message }: Message): Uint8Array {
  switch (type) {
    case EMessageTypesTron.SIGN_MESSAGE:
      return bytesHelpers.hexToBytes(message)
    case EMessageTypesTron.SIGN_MESSAGE_V2:
      return toUtf8Bytes(message)
    default:
      throw new KelvraLocalError('Unsupported message type')
  }
}

/** What a signature of the message covers, as the chain's library TronWeb has it; hex with "0x". */
export function hashMessage(message: Message): string {
  const bytes = getMessageBytes(message)
  // Verifiers of the first version expect a length of 32 whatever it is.
  const length = message.type === EMessageTypesTron.SIGN_MESSAGE ? 32 : bytes.length
  return keccak256(concat([toUtf8Bytes(TRON_MESSAGE_PREFIX + length), bytes]))
}
