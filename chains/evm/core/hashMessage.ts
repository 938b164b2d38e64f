/*
 * Turns a message into the digest that gets signed, by the rule of its type. Personal messages and
 * typed data of versions 3 and 4 go to hash functions from elsewhere, while the oldest form of
 * typed data is checked and hashed here. A type without a rule throws, so that nothing is signed
 * under a guessed one.
 */
import { getBytes, hashMessage as hashPersonalMessage, isHexString, solidityPackedKeccak256 } from 'ethers'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { KelvraLocalError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { hashTypedData } from '../../base/typedData/hashTypedData'
import { isReadableAs } from '../../base/typedData/isReadableAs'
import { readLegacyTypedData, readTypedData } from '../../base/typedData/readTypedData'

/** What a signature of the message covers, as hex with "0x". Typed data may come as JSON text. */
export function hashMessage({ messageType, message }: { messageType: string; message: unknown }): string {
  switch (messageType) {
    case EMessageTypesEth.ETH_SIGN:
      // Nothing is hashed here: the message itself is taken as the digest.
      return hexHelpers.addHexPrefix(String(message))
    case EMessageTypesEth.PERSONAL_SIGN:
      // Hex of whole bytes is hashed as those bytes, all else as text: "0x6869" is the two bytes
      // of "hi", "0x686" is five characters.
      return hashPersonalMessage(isHexString(message, true) ? getBytes(message) : String(message))
    case EMessageTypesEth.TYPED_DATA_V1:
      return hashLegacyTypedData(message)
    case EMessageTypesEth.TYPED_DATA_V3:
      return hashTypedData({ ...readTypedData(message), version: 3 })
    case EMessageTypesEth.TYPED_DATA_V4:
      return hashTypedData({ ...readTypedData(message), version: 4 })
    default:
      throw new KelvraLocalError(`Invalid messageType: ${messageType}`)
  }
}

/** The form from before EIP-712: a hash of the fields' types and names, and one of their values. */
function hashLegacyTypedData(message: unknown): string {
  const fields = readLegacyTypedData(message)
  const misfit = fields.find((field) => !isReadableAs(field))
  if (misfit) throw new KelvraLocalError(`Typed data: "${misfit.name}" is no ${misfit.type}`)
  const schema = solidityPackedKeccak256(
    fields.map(() => 'string'),
    fields.map(({ type, name }) => `${type} ${name}`),
  )
  // Each value is packed in the width of its own type, so a uint8 of 5 adds one byte and no
  // padding.
  const values = solidityPackedKeccak256(
    fields.map(({ type }) => type),
    fields.map(({ value }) => value),
  )
  return solidityPackedKeccak256(['bytes32', 'bytes32'], [schema, values])
}
