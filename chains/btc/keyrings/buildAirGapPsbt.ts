import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import { buildTransaction } from '../core/buildTransaction'
import { createKeyDescriber } from './createKeyDescriber'

/**
 * A payment as air-gap devices take it. It says where each key stands, so that the device finds its own coins and
 * recognises the change.
 */
export async function buildAirGapPsbt({
  encodedTx,
  previousTxs,
  ...account
}: {
  encodedTx: BtcEncodedTx
  /** Raw, by id. */
  previousTxs?: Record<string, string>
} & Parameters<typeof createKeyDescriber>[0]): Promise<string> {
  const { network } = account
  const transaction = await buildTransaction({ network, encodedTx, previousTxs, hasProofs: true })
  const describeKey = createKeyDescriber(account)

  for (const [index, { path }] of encodedTx.inputs.entries()) {
    transaction.updateInput(index, describeKey(path), true)
  }
  for (const [index, { payload }] of encodedTx.outputs.entries()) {
    if (payload?.bip44Path) transaction.updateOutput(index, describeKey(payload.bip44Path), true)
  }
  return bytesHelpers.bytesToHex(transaction.toPSBT())
}
