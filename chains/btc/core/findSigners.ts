/*
 * Finds the private key, public key and payment for a set of addresses and hands back a lookup by
 * address. Each address is given a relative path, the distinct paths go to getBtcPrivateKeys in
 * one call, and the keys are matched back by full path. Each pairing is checked by rebuilding the
 * address from its public key, so one mismatch rejects the whole call before any signer is
 * returned.
 */
import { secp256k1 } from '@secret/phrasesAndKeys'
import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcSignExtraInfo, CoreApiGetPrivateKeysParams } from '../../base/core/types'
import { validateBtcAddress } from '../sdk/addresses'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { pubkeyToPayment } from '../sdk/payments'
import type { BtcPayment } from '../sdk/payments'
import { getBtcPrivateKeys } from './getBtcPrivateKeys'

export type BtcSigner = { privateKey: Uint8Array; publicKey: Uint8Array; payment: BtcPayment }

type Params = Omit<CoreApiGetPrivateKeysParams, 'networkInfo' | 'relPaths'> & {
  network: BtcForkNetwork
  addresses: readonly string[]
  btcExtraInfo?: BtcSignExtraInfo
}

/** The key of each address. One that belongs to another address is refused, whoever said where it stands. */
export async function findSigners({
  network,
  addresses,
  btcExtraInfo,
  ...params
}: Params): Promise<(address: string) => BtcSigner> {
  const { path, relPath: firstRelPath = buildUtxoAddressRelPath() } = params.account
  // An address that btcExtraInfo doesn't list falls back to the account's own relPath, or to the
  // default one.
  const relPaths = new Map(
    addresses.map((address) => [address, btcExtraInfo?.addressToPath[address]?.relPath ?? firstRelPath]),
  )
  // Addresses can share a path, and the Set keeps it from being derived twice.
  const keys = await getBtcPrivateKeys({ ...params, relPaths: [...new Set(relPaths.values())] })
  const signers = new Map(
    Array.from(relPaths, ([address, relPath]) => {
      // The lookup must spell the path as getBtcPrivateKeys does: account path, slash, relative
      // path.
      const privateKey = bytesHelpers.hexToBytes(keys[`${path}/${relPath}`] ?? '')
      const publicKey = secp256k1.publicFromPrivate(privateKey)
      const { encoding, normalizedAddress } = validateBtcAddress({ network, address })
      const payment = pubkeyToPayment({ pubkey: publicKey, encoding, network })
      if (payment.address !== normalizedAddress) {
        throw new KelvraLocalError(`The key found for ${address} belongs to another address`)
      }
      // Stored under the address as it was passed in, not its normalized form, so callers must
      // look it up with the same spelling.
      return [address, { privateKey, publicKey, payment }]
    }),
  )
  return (address) => {
    const signer = signers.get(address)
    if (!signer) throw new KelvraLocalError(`No key for ${address}`)
    return signer
  }
}
