import type { Transaction } from '@scure/btc-signer'
import { PSBTInputSignatureKeys } from '@scure/btc-signer/psbt.js'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { readDeviceSigned } from '../../base/hardware/readDeviceSigned'
import { parsePsbt } from '../sdk/psbt'
import { checkSignatures } from './checkSignatures'
import { verifyBtcSignedPsbtMatched } from './verifyBtcSignedPsbtMatched'

const noSignatures = Object.fromEntries(PSBTInputSignatureKeys.map((name) => [name, undefined]))

/** Devices sign every coin that is theirs, in any way that is asked for. The user agreed to these inputs only. */
function keepAgreed(signed: Transaction, { inputsToSign }: BtcEncodedTx): Transaction {
  for (let at = 0; at < signed.inputsLength; at += 1) {
    const isAgreed = !inputsToSign || inputsToSign.some(({ index }) => index === at)
    if (!isAgreed) signed.updateInput(at, noSignatures, true)
  }
  return signed
}

const hasSignature = (transaction: Transaction): boolean =>
  Array.from({ length: transaction.inputsLength }, (_, at) => transaction.getInput(at)).some((input) =>
    PSBTInputSignatureKeys.some((name) => input[name] !== undefined),
  )

/** Takes the signatures out of a device's answer, and nothing else. */
export function finishPsbt({
  unsignedPsbt,
  signedPsbt,
  encodedTx,
  network,
  signOnly,
}: {
  unsignedPsbt: string
  signedPsbt: string
  encodedTx: BtcEncodedTx
  network: BtcForkNetwork
  /** Others may still have to sign. */
  signOnly?: boolean
}): SignedTx<BtcEncodedTx> {
  verifyBtcSignedPsbtMatched({ unsignedPsbt, signedPsbt })
  const { transaction, psbtHex } = readDeviceSigned(() => {
    const combined = parsePsbt(unsignedPsbt).combine(keepAgreed(parsePsbt(signedPsbt), encodedTx))
    return { transaction: combined, psbtHex: bytesHelpers.bytesToHex(combined.toPSBT()) }
  })
  if (signOnly) {
    if (!hasSignature(transaction)) throw new KelvraLocalError('The device signed nothing')
    return { txid: '', rawTx: '', encodedTx, psbtHex }
  }
  if (encodedTx.psbtHex) {
    // What a site wrote may spend by other rules than a key's, and need others to sign.
    transaction.finalize()
  } else {
    readDeviceSigned(() => {
      transaction.finalize()
      checkSignatures({ transaction, encodedTx, network })
    })
  }
  return { txid: transaction.id, rawTx: transaction.hex, encodedTx, psbtHex }
}
