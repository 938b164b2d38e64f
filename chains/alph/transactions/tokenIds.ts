import { addressFromTokenId, binToHex, tokenIdFromAddress } from '@alephium/web3'
import { InvalidTokenAddress } from '@shared/errors'
import { longestAddress } from '../addresses/longestAddress'

const isTokenId = (text: string) => /^[\da-f]{64}$/i.test(text)

/** A token is known by the address of its contract, or by what stands in it. */
export function toTokenId(text: string): string {
  if (isTokenId(text)) return text.toLowerCase()
  try {
    const id = binToHex(tokenIdFromAddress(text.slice(0, longestAddress)))
    if (isTokenId(id)) return id
  } catch {
    // Another kind of address, or none.
  }
  throw new InvalidTokenAddress()
}

export const toTokenAddress = (id: string): string => addressFromTokenId(id)
