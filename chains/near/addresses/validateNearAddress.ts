import { acceptAddress } from '../../base/addresses/acceptAddress'
import { refuseAddress } from '../../base/addresses/refuseAddress'
import type { AddressValidation } from '../../base/types'

const pattern = /^(?:[a-z\d]+[-_])*[a-z\d]+(?:\.(?:[a-z\d]+[-_])*[a-z\d]+)*$/

/** An account is called by its key or by a name. Names end with that of their network. */
export function validateNearAddress({
  text,
  isTestnet,
}: {
  text: string
  isTestnet: boolean
}): AddressValidation {
  if (text.length < 2 || text.length > 64 || !pattern.test(text)) return refuseAddress()
  return text.endsWith(isTestnet ? '.near' : '.testnet') ? refuseAddress('network') : acceptAddress(text)
}
