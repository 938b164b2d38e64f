/*
 * Maps a message to the data type and the hex that a request to an air-gap device carries. The
 * typed data versions share one data type and are sent as the UTF-8 bytes of their text, which is
 * not parsed here.
 */
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { KelvraLocalError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { EAirGapDataTypeEvm } from '@shared/airGap/EAirGapDataTypeEvm'
import { getPersonalMessageHex } from './getPersonalMessageHex'

/** A message as an air-gap device takes it. */
export function getAirGapMessage({ type, message }: UnsignedMessage): {
  dataType: EAirGapDataTypeEvm
  /** Hex without "0x". */
  signData: string
} {
  switch (type) {
    case EMessageTypesEth.PERSONAL_SIGN:
      return { dataType: EAirGapDataTypeEvm.personalMessage, signData: getPersonalMessageHex(message) }
    case EMessageTypesEth.TYPED_DATA_V1:
    case EMessageTypesEth.TYPED_DATA_V3:
    case EMessageTypesEth.TYPED_DATA_V4:
      return { dataType: EAirGapDataTypeEvm.typedData, signData: hexHelpers.utf8StringToHexString(message) }
    default:
      // Other kinds stop here, before a request to the device is built.
      throw new KelvraLocalError(`Unsupported message type: ${type}`)
  }
}
