import { isAddress } from 'ethers'

/** The address in lower case; nothing for other values and for mixed case with a wrong checksum. */
export const parseAddress = (value: unknown): string | undefined =>
  typeof value === 'string' && value.startsWith('0x') && isAddress(value) ? value.toLowerCase() : undefined
