import type { Call } from '../Service'
import { findChain } from './readInput'

export const validateAddress: Call<'validateAddress'> = async ({ input, chains }) => {
  const found = await findChain({ input, chains }).readAddress(String(input.accountAddress))
  if (!found) return { isValid: false }
  return { isValid: true, normalizedAddress: found.address, displayAddress: found.displayAddress }
}
