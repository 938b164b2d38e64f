import { acceptAddress } from '../../base/addresses/acceptAddress'
import { refuseAddress } from '../../base/addresses/refuseAddress'
import type { AddressValidation } from '../../base/types'
import { findEvmAccount, parseAddress } from './filAddress'

/** An address of the network, or of its EVM: that one becomes the account that it stands for here. */
export function validateFilAddress({
  text,
  isTestnet,
}: {
  text: string
  isTestnet: boolean
}): AddressValidation {
  const address = findEvmAccount({ text, isTestnet }) ?? text
  try {
    return parseAddress(address).isTestnet === isTestnet ? acceptAddress(address) : refuseAddress('network')
  } catch {
    return refuseAddress()
  }
}
