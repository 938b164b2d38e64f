import { concat, isHexString, keccak256, toUtf8Bytes } from 'ethers'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { KelvraLocalError, NotImplemented } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { hashTypedDataParts } from '../../base/typedData/hashTypedData'
import { readTypedData } from '../../base/typedData/readTypedData'

const { ETH_SIGN, PERSONAL_SIGN, TYPED_DATA_V1, TYPED_DATA_V3, TYPED_DATA_V4 } = EMessageTypesEth

/** What a signature covers: a text, or the two hashes of typed data. All are hex with "0x". */
type CfxMessage = { text: string } | { domainHash: string; messageHash: string }

export function readMessage({ type, message }: UnsignedMessage): CfxMessage {
  switch (type) {
    case PERSONAL_SIGN:
      // Dapps send bytes as hex. "0x" alone has none, so it is a text.
      return { text: isHexString(message, true) && message !== '0x' ? message : toHex(message) }
    case TYPED_DATA_V3:
    case TYPED_DATA_V4:
      return hashParts({ message, version: type === TYPED_DATA_V3 ? 3 : 4 })
    case ETH_SIGN:
    case TYPED_DATA_V1:
      throw new NotImplemented()
    default:
      throw new KelvraLocalError(`Sign message method=${type} not found`)
  }
}

const toHex = (text: string): string => `0x${hexHelpers.utf8StringToHexString(text)}`

/** Typed data names its domain as Conflux does (its CIP-23), or as EVM networks do (EIP-712). */
function hashParts({ message, version }: { message: string; version: 3 | 4 }) {
  const data = readTypedData(message)
  const types = { EIP712Domain: [], ...data.types }
  const domainType = data.types.CIP23Domain?.length ? 'CIP23Domain' : 'EIP712Domain'
  const { domainHash, messageHash = '0x' } = hashTypedDataParts({ ...data, types, version, domainType })
  return { domainHash, messageHash }
}

export const hashMessage = (unsignedMsg: UnsignedMessage): string => hashReadMessage(readMessage(unsignedMsg))

export function hashReadMessage(message: CfxMessage): string {
  if ('text' in message) {
    const length = (message.text.length - 2) / 2
    return keccak256(concat([toUtf8Bytes(`\u0019Conflux Signed Message:\n${length}`), message.text]))
  }
  return keccak256(concat(['0x1901', message.domainHash, message.messageHash]))
}
