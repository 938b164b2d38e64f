import { bip32Path } from '@scure/btc-signer'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { buildTransaction } from '../core/buildTransaction'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { derivePublicKeys } from '../sdk/extendedKeys'
import { pubkeyToPayment } from '../sdk/payments'

/**
 * A payment as air-gap devices take it. It says where each key stands, so that the device finds its own coins and
 * recognises the change.
 */
export function buildAirGapPsbt({
  network,
  encodedTx,
  previousTxs,
  xpub,
  xfp,
  encoding,
}: {
  network: BtcForkNetwork
  encodedTx: BtcEncodedTx
  /** Raw, by id. */
  previousTxs?: Record<string, string>
  /** Of the account. */
  xpub: string
  /** Of the device's root. */
  xfp: string
  encoding: EAddressEncodings | undefined
}): string {
  const transaction = buildTransaction({ network, encodedTx, previousTxs })
  const fingerprint = Number.parseInt(xfp, 16)

  const describeKey = (path: string) => {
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

  for (const [index, { path }] of encodedTx.inputs.entries()) {
    transaction.updateInput(index, describeKey(path), true)
  }
  for (const [index, { payload }] of encodedTx.outputs.entries()) {
    if (payload?.bip44Path) transaction.updateOutput(index, describeKey(payload.bip44Path), true)
  }
  return bytesHelpers.bytesToHex(transaction.toPSBT())
}
