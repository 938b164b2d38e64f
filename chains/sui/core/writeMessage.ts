/*
 * Turns a message into the bytes to sign. Hex is decoded and any other type is read as UTF-8;
 * `writeMessage` then adds the length, so hex `0a0b` becomes `02 0a 0b`.
 */
import { bcs } from '@mysten/sui/bcs'
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'

export const readMessage = ({ type, message }: UnsignedMessage): Uint8Array =>
  type === EMessageTypesCommon.HEX_MESSAGE
    ? bytesHelpers.hexToBytes(message)
    : bytesHelpers.utf8ToBytes(message)

/** As it is signed, with its length before it. */
export const writeMessage = (unsignedMsg: UnsignedMessage): Uint8Array =>
  bcs.byteVector().serialize(readMessage(unsignedMsg)).toBytes()
