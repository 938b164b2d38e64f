import { sha3_256 } from '@noble/hashes/sha3.js'
import { EMessageTypesAptos } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'

const { utf8ToBytes } = bytesHelpers

/** By "Sign in with Aptos". It keeps the signature of a log-in from passing for one of anything else. */
const signInPrefix = sha3_256(utf8ToBytes('SIGN_IN_WITH_APTOS::'))

export function buildMessageToSign({ type, message }: Pick<UnsignedMessage, 'type' | 'message'>): Uint8Array {
  const text = utf8ToBytes(message)
  return type === EMessageTypesAptos.SIGN_IN ? Uint8Array.from([...signInPrefix, ...text]) : text
}
