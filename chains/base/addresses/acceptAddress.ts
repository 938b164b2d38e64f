import type { AddressValidation } from '../types'

/** For an address that is stored and shown alike. */
export const acceptAddress = (address: string): AddressValidation => ({
  isValid: true,
  normalizedAddress: address,
  displayAddress: address,
})
