import { isValidAddress } from '@alephium/web3'
import { base58 } from '@scure/base'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { acceptAddress } from '../../base/addresses/acceptAddress'
import { hasOneCase } from '../../base/addresses/hasOneCase'
import { refuseAddress } from '../../base/addresses/refuseAddress'
import type { AddressValidation } from '../../base/types'
import { longestAddress } from './longestAddress'

const { ALPH_P2C, ALPH_P2MPKH, ALPH_P2PKH, ALPH_P2SH } = EAddressEncodings

/** By the first byte. The newer kinds, which belong to no group, have no name here. */
const encodings = [ALPH_P2PKH, ALPH_P2MPKH, ALPH_P2SH, ALPH_P2C]

/** Test networks have the same addresses. */
export function validateAlphAddress(text: string): AddressValidation {
  if (text.length > longestAddress || !isValidAddress(text)) return refuseAddress()
  if (hasOneCase(text)) return refuseAddress('oneCase')
  const [kind = -1] = base58.decode(text.replace(/:\d$/, ''))
  return { ...acceptAddress(text), encoding: encodings[kind] }
}
