import { isValidClassicAddress, isValidXAddress, xAddressToClassicAddress } from 'ripple-address-codec'
import { readTag } from './readTag'

type XrpRecipient = {
  address: string
  /** Null says that there is none; nothing leaves it to the memo field. */
  tag?: number | null
}

/** Reads an address, alone or with its tag behind "#", and the longer form that has both in one. */
export function readRecipient(text: string): XrpRecipient | { problem: 'address' | 'network' | 'tag' } {
  if (isValidClassicAddress(text)) return { address: text }
  if (isValidXAddress(text)) {
    const { classicAddress: address, tag, test } = xAddressToClassicAddress(text)
    if (test) return { problem: 'network' }
    return tag === false ? { address } : { address, tag }
  }
  const [address = '', ...rest] = text.split('#')
  // What follows a second "#" makes it no tag.
  const tagText = rest.length > 0 ? rest.join('#') : undefined
  if (tagText === undefined || !isValidClassicAddress(address)) return { problem: 'address' }
  if (!tagText) return { address, tag: null }
  const tag = readTag(tagText)
  return tag === undefined ? { problem: 'tag' } : { address, tag }
}
