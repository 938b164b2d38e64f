/*
 * Turns an extended public key and a list of relative paths into addresses and hex public keys,
 * both looked up by those same paths. The kind of account is settled first, by the caller or else
 * from the key's version bytes, because the addresses and `xpubSegwit` both depend on it.
 */
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcForkNetwork } from './btcForkNetworks'
import { buildBtcXpubSegwit, derivePublicKeys, getBtcXpubSupportedAddressEncodings } from './extendedKeys'
import { pubkeyToPayment } from './payments'

/** `addresses` and `publicKeys` are by relative path. */
export type AddressesFromXpub = {
  addresses: Record<string, string>
  publicKeys: Record<string, string>
  xpubSegwit: string
}

export function getAddressFromXpub({
  network,
  xpub,
  relativePaths,
  addressEncoding,
}: {
  network: BtcForkNetwork
  xpub: string
  relativePaths: readonly string[]
  /** May be left out where the key fits one kind of account only. */
  addressEncoding?: EAddressEncodings
}): AddressesFromXpub {
  const encoding = addressEncoding ?? findEncoding({ xpub, network })
  const addresses: Record<string, string> = {}
  const publicKeys: Record<string, string> = {}
  for (const [path, pubkey] of Object.entries(derivePublicKeys({ xpub, relativePaths }))) {
    addresses[path] = pubkeyToPayment({ pubkey, encoding, network }).address
    publicKeys[path] = bytesHelpers.bytesToHex(pubkey)
  }
  return { addresses, publicKeys, xpubSegwit: buildBtcXpubSegwit({ xpub, addressEncoding: encoding }) }
}

function findEncoding(params: { xpub: string; network: BtcForkNetwork }): EAddressEncodings | undefined {
  const { supportEncodings } = getBtcXpubSupportedAddressEncodings(params)
  // On btc, version bytes starting a key with "xpub" fit both P2PKH and P2TR, so picking one could
  // give addresses of the wrong kind.
  if (supportEncodings.length > 1) {
    throw new KelvraLocalError(
      'getAddressFromXpub ERROR: supportEncodings length > 1, you should specify addressEncoding by params',
    )
  }
  // Undefined when nothing matches; `pubkeyToPayment` then throws for the first derived key.
  return supportEncodings[0]
}
