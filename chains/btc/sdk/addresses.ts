import { Address, OutScript } from '@scure/btc-signer'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraLocalError } from '@shared/errors'
import type { BtcForkNetwork } from './btcForkNetworks'
import { decodeAddress, encodeAddress } from './cashAddress'

const encodings: Partial<Record<string, EAddressEncodings>> = {
  pkh: EAddressEncodings.P2PKH,
  // What stands behind the hash of a script can't be seen. Nearly always it is a key.
  sh: EAddressEncodings.P2SH_P2WPKH,
  wpkh: EAddressEncodings.P2WPKH,
  wsh: EAddressEncodings.P2WSH,
  tr: EAddressEncodings.P2TR,
}

/** The network as the library takes it, which reads no segwit address without a prefix. */
export const toLibraryNetwork = ({ bech32 = '', ...network }: BtcForkNetwork) => ({ ...network, bech32 })

const readAddress = ({ address, network }: { address: string; network: BtcForkNetwork }) =>
  Address(toLibraryNetwork(network)).decode(network.cashAddressPrefix ? decodeAddress(address) : address)

/** The script that pays an address. Fails on what is no address of the network. */
export function addressToScriptPk(params: { address: string; network: BtcForkNetwork }): Uint8Array {
  return OutScript.encode(readAddress(params))
}

/** Fails on a script that has no address. */
export function scriptPkToAddress(script: Uint8Array, network: BtcForkNetwork): string {
  const output = OutScript.decode(script)
  const isSegwit = output.type !== 'pkh' && output.type !== 'sh'
  if (isSegwit && !network.bech32) throw new KelvraLocalError('The script has no address on this network')
  const address = Address(toLibraryNetwork(network)).encode(output)
  return network.cashAddressPrefix ? encodeAddress(address) : address
}

/** QR codes hold segwit addresses in capitals. Everywhere else they are compared with small ones. */
function normalizeAddress({ address, network }: { address: string; network: BtcForkNetwork }): string {
  if (network.cashAddressPrefix) return encodeAddress(address)
  const small = address.toLowerCase()
  return network.bech32 && small.startsWith(`${network.bech32}1`) ? small : address
}

type BtcAddressValidation = {
  isValid: boolean
  normalizedAddress: string
  displayAddress: string
  encoding?: EAddressEncodings
}

export function validateBtcAddress({
  network,
  address,
}: {
  network: BtcForkNetwork
  address: string
}): BtcAddressValidation {
  try {
    const encoding = encodings[readAddress({ address, network }).type]
    if (encoding) {
      const shown = normalizeAddress({ address, network })
      return { isValid: true, normalizedAddress: shown, displayAddress: shown, encoding }
    }
  } catch {
    // Not an address of this network.
  }
  return { isValid: false, normalizedAddress: '', displayAddress: '' }
}
