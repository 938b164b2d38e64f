/*
 * Checks an address and returns it both as parsed and, for display, with its checksum casing.
 */
import { getAddress } from 'ethers'
import type { Call } from '../Call'
import { parseAddress } from '../chain/parseAddress'
import { readNetwork } from '../readInput'

export const validateAddress: Call<'validateAddress'> = async (context) => {
  // The result goes unused; only a rejection matters here.
  readNetwork(context)
  const address = parseAddress(context.input.accountAddress)
  if (!address) return { isValid: false }
  return { isValid: true, normalizedAddress: address, displayAddress: getAddress(address) }
}
