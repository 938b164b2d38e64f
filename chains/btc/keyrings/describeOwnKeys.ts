/*
 * Adds key origins to a PSBT that was written elsewhere. Inputs and outputs whose script has an
 * address in addressToPath get the description of the key at that path; the others stay as they
 * were.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcSignExtraInfo } from '../../base/core/types'
import { scriptPkToAddress } from '../sdk/addresses'
import { parsePsbt } from '../sdk/psbt'
import { createKeyDescriber } from './createKeyDescriber'

/** Sites write PSBTs without knowing where the account's keys stand. */
export function describeOwnKeys({
  psbtHex,
  addressToPath,
  ...account
}: { psbtHex: string } & Pick<BtcSignExtraInfo, 'addressToPath'> &
  Parameters<typeof createKeyDescriber>[0]): string {
  const psbt = parsePsbt(psbtHex)
  const describeKey = createKeyDescriber(account)
  // A script that can't be read as an address counts as not the account's, instead of stopping the
  // whole PSBT.
  const findPath = (script: Uint8Array | undefined) => {
    try {
      return script && addressToPath[scriptPkToAddress(script, account.network)]?.fullPath
    } catch {
      return undefined
    }
  }
  for (let index = 0; index < psbt.inputsLength; index += 1) {
    // The script of the spent coin stands in witnessUtxo, or else in the output of the earlier
    // transaction that the input points to.
    const { witnessUtxo, nonWitnessUtxo, index: vout = 0 } = psbt.getInput(index)
    const path = findPath((witnessUtxo ?? nonWitnessUtxo?.outputs[vout])?.script)
    if (path) psbt.updateInput(index, describeKey(path), true)
  }
  for (let index = 0; index < psbt.outputsLength; index += 1) {
    const path = findPath(psbt.getOutput(index).script)
    if (path) psbt.updateOutput(index, describeKey(path), true)
  }
  return bytesHelpers.bytesToHex(psbt.toPSBT())
}
