/*
 * Turns the requested transfers into the outputs that coin selection works with. Each transfer is
 * checked for a valid address and a sufficient amount, then described with the length of its
 * script and its dust limit, from which size and change can be reckoned. A text, if there is one,
 * follows as a last output without value.
 */
import { EOutputsTypeForCoinSelect } from '@shared/enums/coinSelectOutputs'
import { InvalidAddress, KelvraLocalError, MinimumTransferAmountError } from '@shared/errors'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { BtcOutputForCoinSelect } from '@shared/types/btcEncodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TransferInfo } from '@shared/types/transferInfo'
import { getDustLimit } from '../coins/getDustLimit'
import { addressToScriptPk, validateBtcAddress } from '../sdk/addresses'
import { getBtcForkNetwork } from '../sdk/btcForkNetworks'
import { buildOpReturnScript } from '../sdk/buildOpReturnScript'

const { OpReturn, Payment, SendMax } = EOutputsTypeForCoinSelect

/** Nodes pass on no longer texts. */
const MAX_TEXT_BYTES = 80

/** How an address is paid, and with how much at least. */
export function describeOutputScript({ address, impl }: { address: string; impl: string }) {
  const script = addressToScriptPk({ address, network: getBtcForkNetwork(impl) })
  return { address, scriptLength: script.length, dustLimit: getDustLimit({ impl, script }).toString() }
}

function buildPayment({
  transfer: { to, amount, isMaxSend },
  network: { impl, decimals, symbol },
}: {
  transfer: TransferInfo
  network: ServerNetwork
}): BtcOutputForCoinSelect {
  if (!validateBtcAddress({ network: getBtcForkNetwork(impl), address: to }).isValid) {
    throw new InvalidAddress()
  }
  const output = describeOutputScript({ address: to, impl })
  // How much can be sent is known only once coins and fee are, so '0' holds the place until
  // buildChosenTx writes maxAmount there. The checks of the amount below don't apply to it.
  if (isMaxSend) return { ...output, type: SendMax, value: '0' }
  const value = parseAmount({ amount, decimals })
  if (value === 0n) {
    throw new KelvraLocalError('buildEncodedTxFromBatchTransfer ERROR: Invalid value')
  }
  // With a dust limit of 546, a value of 545 is refused and 546 passes. The error names the limit
  // in whole coins, not in the smallest unit.
  if (value < BigInt(output.dustLimit)) {
    const amount = writeAmount({ units: output.dustLimit, decimals })
    throw new MinimumTransferAmountError({ info: { amount: writeTokenAmount({ amount, symbol }) } })
  }
  return { ...output, type: Payment, value: value.toString() }
}

/** What a payment is to have beside its change: an output for each recipient, and one for a text. */
export function buildOutputs({
  transfersInfo,
  network,
}: {
  transfersInfo: readonly TransferInfo[]
  network: ServerNetwork
}): BtcOutputForCoinSelect[] {
  const payments = transfersInfo.map((transfer) => buildPayment({ transfer, network }))
  // One text serves the whole transaction, and it is read from the first transfer. An empty list
  // gives no text and no outputs.
  const [{ opReturn: text = '' } = {}] = transfersInfo
  if (!text) return payments
  const { length: scriptLength } = buildOpReturnScript(text)
  // Bytes count here, not characters: 27 euro signs of three bytes each make 81 and are refused.
  if (new TextEncoder().encode(text).length > MAX_TEXT_BYTES) {
    throw new KelvraLocalError(`A transaction carries no text of more than ${MAX_TEXT_BYTES} bytes`)
  }
  // The text has to stay last, since buildChosenTx puts the change right before the last output
  // when there is a text.
  return [
    ...payments,
    { type: OpReturn, address: '', value: '0', script: text, scriptLength, dustLimit: '0' },
  ]
}
