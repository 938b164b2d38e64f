/*
 * Estimates a transaction's size from addresses alone. Inputs are counted by encoding, outputs
 * become their actual scripts, and getTxSize works with both.
 */
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraLocalError } from '@shared/errors'
import { addressToScriptPk, validateBtcAddress } from './addresses'
import type { BtcForkNetwork } from './btcForkNetworks'
import { buildOpReturnScript } from './buildOpReturnScript'
import { getTxSize } from '@chains/display/coins/getTxSize'

export function estimateTxSize({
  network,
  inputs,
  outputs,
}: {
  network: BtcForkNetwork
  inputs: readonly { address: string }[]
  /** `script` is the text of an output that pays nobody. */
  outputs: readonly { address: string; script?: string }[]
}): number {
  const inputCounts: Partial<Record<EAddressEncodings, number>> = {}
  for (const { address } of inputs) {
    const { encoding } = validateBtcAddress({ network, address })
    if (!encoding) throw new KelvraLocalError(`Invalid address: ${address}`)
    // Two P2WPKH inputs and one P2TR give the counts 2 and 1.
    inputCounts[encoding] = (inputCounts[encoding] ?? 0) + 1
  }
  // Compared with undefined, so an empty text still makes an OP_RETURN output and its address
  // isn't read.
  const outputScripts = outputs.map(({ address, script }) =>
    script === undefined ? addressToScriptPk({ address, network }) : buildOpReturnScript(script),
  )
  return getTxSize({ inputCounts, outputScripts })
}
