import { hexHelpers } from '@shared/helpers/hexHelpers'

/** As the exchange's client names addresses and other bytes. */
export const toHex = (hex: string): `0x${string}` => `0x${hexHelpers.stripHexPrefix(hex)}`
