/*
 * Builds the output script and address that pay one public key under a given encoding. P2PKH has
 * no condition on the network, while the SegWit and Taproot kinds need its `bech32` to be set. An
 * encoding that finds no branch, undefined included, ends in the error.
 */
import { p2pkh, p2sh, p2tr, p2wpkh } from '@scure/btc-signer'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraLocalError } from '@shared/errors'
import { toLibraryNetwork } from './addresses'
import type { BtcForkNetwork } from './btcForkNetworks'
import { encodeAddress } from './cashAddress'

export type BtcPayment = {
  script: Uint8Array
  address: string
  /** What a nested address is the hash of. */
  redeemScript?: Uint8Array
  tapInternalKey?: Uint8Array
}

/** How a key is paid. */
export function pubkeyToPayment({
  pubkey,
  encoding,
  network,
}: {
  pubkey: Uint8Array
  encoding: EAddressEncodings | undefined
  network: BtcForkNetwork
}): BtcPayment {
  const libraryNetwork = toLibraryNetwork(network)
  if (encoding === EAddressEncodings.P2PKH) {
    const { script, address } = p2pkh(pubkey, libraryNetwork)
    // Only the address text takes the cash form; the script is the same either way.
    return { script, address: network.cashAddressPrefix ? encodeAddress(address) : address }
  }
  if (network.bech32) {
    if (encoding === EAddressEncodings.P2WPKH) return p2wpkh(pubkey, libraryNetwork)
    if (encoding === EAddressEncodings.P2SH_P2WPKH) {
      return p2sh(p2wpkh(pubkey, libraryNetwork), libraryNetwork)
    }
    // Taproot takes the bare 32-byte x coordinate, so the compressed key loses its leading parity
    // byte.
    if (encoding === EAddressEncodings.P2TR) return p2tr(pubkey.subarray(1), undefined, libraryNetwork)
  }
  throw new KelvraLocalError(`Invalid encoding: ${encoding ?? ''}`)
}
