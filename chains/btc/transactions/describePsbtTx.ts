/*
 * Describes a parsed PSBT as an encoded transaction: its inputs, outputs and fee as decoded, and
 * the PSBT itself as hex. Whatever the caller wants to have in that hex must be in the PSBT before
 * the call.
 */
import type { Transaction } from '@scure/btc-signer'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcEncodedTx, BtcInputToSign } from '@shared/types/btcEncodedTx'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { decodedPsbt } from '../sdk/psbt'

/** A transaction that somebody else has put together. Its coins and its fee stay as they are. */
export function describePsbtTx({
  psbt,
  network: psbtNetwork,
  account,
  inputsToSign,
}: {
  psbt: Transaction
  network: BtcForkNetwork
  account: { address: string }
  inputsToSign: BtcInputToSign[]
}): BtcEncodedTx {
  const { inputInfos, outputInfos, fee } = decodedPsbt({ psbt, psbtNetwork })
  const isOwn = ({ address }: { address: string }) => address === account.address
  // With one output to the account and one to somebody else, the first is marked as change. An
  // output with a script gets a payload even where this is false, and then isn't marked as change.
  const hasChange = outputInfos.length > 1 && !outputInfos.every(isOwn)
  return {
    inputs: inputInfos.map(({ value = 0n, ...input }) => ({ ...input, value: value.toString(), path: '' })),
    outputs: outputInfos.map(({ address, value, script }) => ({
      address,
      value: value.toString(),
      ...((hasChange || script) && {
        payload: { isChange: hasChange && isOwn({ address }), ...(script && { script }) },
      }),
    })),
    inputsForCoinSelect: [],
    outputsForCoinSelect: [],
    fee: String(fee),
    inputsToSign,
    psbtHex: bytesHelpers.bytesToHex(psbt.toPSBT()),
    disabledCoinSelect: true,
  }
}
