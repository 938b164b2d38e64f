/*
 * Reads a PSBT from hex and describes it as an encoded transaction, together with the inputs that
 * the account is to sign. The PSBT is parsed once, and the same object goes through both steps:
 * the search for inputs changes it, and the description then writes it out again as hex.
 */
import type { Transaction } from '@scure/btc-signer'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcEncodedTx, BtcInputToSign } from '@shared/types/btcEncodedTx'
import type { DBAccount } from '@shared/types/dbAccount'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { decodedPsbt, formatPsbtHex, getInputsToSignFromPsbt, parsePsbt } from '../sdk/psbt'

type PsbtAccount = Pick<DBAccount, 'address' | 'path' | 'pub'>

/** A transaction that somebody else has put together. Its coins and its fee stay as they are. */
export function buildPsbtTx({
  psbtHex,
  network,
  account,
}: {
  psbtHex: string
  network: BtcForkNetwork
  account: PsbtAccount
}): BtcEncodedTx {
  const psbt = parsePsbt(formatPsbtHex(psbtHex))
  // Writes into the PSBT what signing needs.
  const inputsToSign = getInputsToSignFromPsbt({
    psbt,
    psbtNetwork: network,
    account,
    isBtcWalletProvider: true,
  })
  // Has to follow the search for inputs, or the hex written here would lack what that search puts
  // into the PSBT.
  return describePsbtTx({ psbt, network, account, inputsToSign })
}

export function describePsbtTx({
  psbt,
  network: psbtNetwork,
  account,
  inputsToSign,
}: {
  psbt: Transaction
  network: BtcForkNetwork
  account: PsbtAccount
  inputsToSign: BtcInputToSign[]
}): BtcEncodedTx {
  const { inputInfos, outputInfos, fee } = decodedPsbt({ psbt, psbtNetwork })
  const isOwn = ({ address }: { address: string }) => address === account.address
  // Outputs to the account count as change only beside one that goes elsewhere. A single output,
  // or several that all go to the account, get no payload.
  const hasChange = outputInfos.length > 1 && !outputInfos.every(isOwn)
  // The empty lists and disabledCoinSelect go together: there is nothing to choose coins from. An
  // input whose value isn't known is written as '0'.
  return {
    inputs: inputInfos.map(({ value = 0n, ...input }) => ({ ...input, value: value.toString(), path: '' })),
    outputs: outputInfos.map((output) => ({
      address: output.address,
      value: output.value.toString(),
      ...(hasChange && { payload: { isChange: isOwn(output) } }),
    })),
    inputsForCoinSelect: [],
    outputsForCoinSelect: [],
    fee: String(fee),
    inputsToSign,
    psbtHex: bytesHelpers.bytesToHex(psbt.toPSBT()),
    disabledCoinSelect: true,
  }
}
