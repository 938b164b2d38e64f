import { Transaction } from '@scure/btc-signer'
import { SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import { describeCoin } from '../../base/coins/describeCoin'
import { addressToScriptPk } from '../sdk/addresses'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { buildOpReturnScript } from '../sdk/buildOpReturnScript'
import { checkSignatures } from './checkSignatures'

const { bytesToHex, hexToBytes } = bytesHelpers

/** By BIP-68, in transactions of version 2 an input below this waits for its coin to age. */
const firstFreeSequence = 0x80000000

/** Nobody would take a locked one yet: it would pay some day, also after another has been sent in its place. */
const isLocked = (transaction: Transaction): boolean =>
  transaction.lockTime !== 0 ||
  Array.from({ length: transaction.inputsLength }, (_, at) => transaction.getInput(at).sequence ?? 0).some(
    (sequence) => sequence < firstFreeSequence,
  )

/** What a device has signed. One that spends or pays anything else than was confirmed, or by other keys, isn't sent. */
export function readSignedTx({
  rawTx,
  encodedTx,
  network,
}: {
  rawTx: string
  encodedTx: BtcEncodedTx
  network: BtcForkNetwork
}): SignedTx<BtcEncodedTx> {
  const transaction = Transaction.fromRaw(hexToBytes(rawTx), {
    allowUnknownInputs: true,
    allowUnknownOutputs: true,
  })
  const spent = Array.from({ length: transaction.inputsLength }, (_, at) => {
    const { txid = new Uint8Array(), index: vout = 0 } = transaction.getInput(at)
    return describeCoin({ txid: bytesToHex(txid), vout })
  })
  const paid = Array.from({ length: transaction.outputsLength }, (_, at) => {
    const { script = new Uint8Array(), amount } = transaction.getOutput(at)
    return `${bytesToHex(script)} ${amount}`
  })
  const wantedPaid = encodedTx.outputs.map(({ address, value, payload }) => {
    const script = payload?.opReturn
      ? buildOpReturnScript(payload.opReturn)
      : addressToScriptPk({ address, network })
    return `${bytesToHex(script)} ${value}`
  })
  const isSame =
    spent.join() === encodedTx.inputs.map(describeCoin).join() && paid.join() === wantedPaid.join()
  if (!isSame || isLocked(transaction))
    throw new SignedOtherwiseError('The device has signed another transaction')
  checkSignatures({ transaction, encodedTx, network })
  return { txid: transaction.id, rawTx, encodedTx }
}
