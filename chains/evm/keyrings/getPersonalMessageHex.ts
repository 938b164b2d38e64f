import { isHexString } from 'ethers'
import { hexHelpers } from '@shared/helpers/hexHelpers'

/** The bytes that are signed, as hex without "0x". Dapps send them as hex, the app's own pages as text. */
export const getPersonalMessageHex = (message: string): string =>
  isHexString(message, true) ? hexHelpers.stripHexPrefix(message) : hexHelpers.utf8StringToHexString(message)
