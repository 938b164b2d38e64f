import { getAddress } from 'ethers'
import type { AddressValidation } from '../../base/types'

/** An address in one letter case has no checksum; in both cases it must be the right one. */
export function validateEvmAddress(text: string): AddressValidation {
  try {
    const displayAddress = /^0x[0-9a-f]{40}$/i.test(text) ? getAddress(text) : ''
    const isValid = displayAddress !== ''
    return { isValid, displayAddress, normalizedAddress: displayAddress.toLowerCase() }
  } catch {
    return { isValid: false, displayAddress: '', normalizedAddress: '' }
  }
}
