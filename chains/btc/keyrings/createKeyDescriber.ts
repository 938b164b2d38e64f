import { bip32Path } from '@scure/btc-signer'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { derivePublicKeys } from '../sdk/extendedKeys'
import { pubkeyToPayment } from '../sdk/payments'

/** Says in a PSBT where the key of a path stands, so that a device finds its own coins and recognises the change. */
export const createKeyDescriber =
  ({
    network,
    xpub,
    fingerprint,
    encoding,
  }: {
    network: BtcForkNetwork
    /** Of the account. */
    xpub: string
    /** Of the device's root. */
    fingerprint: number
    encoding: EAddressEncodings | undefined
  }) =>
  (path: string) => {
    const relPath = path.split('/').slice(-2).join('/')
    const pubkey = derivePublicKeys({ xpub, relativePaths: [relPath] })[relPath] ?? new Uint8Array()
    const { redeemScript, tapInternalKey } = pubkeyToPayment({ pubkey, encoding, network })
    const origin = { fingerprint, path: bip32Path(path) }
    if (!tapInternalKey)
      return { redeemScript, bip32Derivation: [[pubkey, origin]] as [Uint8Array, typeof origin][] }
    const tapBip32Derivation: [Uint8Array, { hashes: Uint8Array[]; der: typeof origin }][] = [
      [tapInternalKey, { hashes: [], der: origin }],
    ]
    return { tapInternalKey, tapBip32Derivation }
  }
