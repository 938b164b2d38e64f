import { EMessageTypesCommon, EMessageTypesEth } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { nameTurningMarks } from '@shared/helpers/nameTurningMarks'
import { IMPL_COSMOS } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { writeIndented } from '../writeIndented'

const typedData: readonly string[] = [
  EMessageTypesEth.TYPED_DATA_V1,
  EMessageTypesEth.TYPED_DATA_V3,
  EMessageTypesEth.TYPED_DATA_V4,
]
const textAsHex: readonly string[] = [EMessageTypesEth.PERSONAL_SIGN, EMessageTypesCommon.HEX_MESSAGE]

const attempt = (read: () => string | undefined): string | undefined => {
  try {
    return read()
  } catch {
    return undefined
  }
}

/** Beside it stands who signs, as the page shows anyway. */
const readCosmosText = (message: string): string | undefined => {
  const request: unknown = JSON.parse(message)
  return isPlainObject(request) && typeof request.data === 'string' ? request.data : undefined
}

/** Whole, but what is agreed to comes before the list of its types, as on a hardware wallet. */
const readTypedData = (message: string): string => {
  const data: unknown = JSON.parse(message)
  if (!isPlainObject(data)) return writeIndented(data)
  const { domain, primaryType, message: agreed, ...others } = data
  return writeIndented({ domain, primaryType, message: agreed, ...others })
}

/** A message as a person can read it, or as it came. */
export const readMessage = (message: Parameters<typeof decodeMessage>[0]): string =>
  nameTurningMarks(decodeMessage(message))

function decodeMessage({
  type,
  message,
  networkId = '',
}: Pick<UnsignedMessage, 'type' | 'message'> & { networkId?: string }): string {
  if (
    type === EMessageTypesCommon.SIMPLE_SIGN &&
    networkHelpers.getNetworkImpl({ networkId }) === IMPL_COSMOS
  ) {
    return attempt(() => readCosmosText(message)) ?? message
  }
  if (typedData.includes(type)) {
    return attempt(() => readTypedData(message)) ?? message
  }
  // "0X" is signed as words.
  if (textAsHex.includes(type) && /^0x(?:[\da-fA-F]{2})+$/.test(message)) {
    const decoder = new TextDecoder('utf-8', { fatal: true })
    return attempt(() => decoder.decode(bytesHelpers.hexToBytes(message))) ?? message
  }
  return message
}
