/*
 * Reads an address from text and adds its checksummed spelling for display; undefined when
 * parseAddress finds none.
 */
import { getAddress } from 'ethers'
import { parseAddress } from './parseAddress'

export const readAddress = (text: string): { address: string; displayAddress: string } | undefined => {
  const address = parseAddress(text)
  return address ? { address, displayAddress: getAddress(address) } : undefined
}
