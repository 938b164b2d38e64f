import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { readDeviceSigned } from '../../base/hardware/readDeviceSigned'
import { parsePsbt } from '../sdk/psbt'
import { checkSignatures } from './checkSignatures'
import { verifyBtcSignedPsbtMatched } from './verifyBtcSignedPsbtMatched'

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
    const combined = parsePsbt(unsignedPsbt).combine(parsePsbt(signedPsbt))
    return { transaction: combined, psbtHex: bytesHelpers.bytesToHex(combined.toPSBT()) }
  })
  if (signOnly) return { txid: '', rawTx: '', encodedTx, psbtHex }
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
