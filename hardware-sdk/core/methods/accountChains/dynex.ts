/*
 * Asks the device for Dnx addresses and for signed transactions. The address class only names its
 * chain, and the frame does the rest. Signing takes the recipient, the amounts and the outputs to
 * be spent, sends them in one call under the device's field names, and returns the finished
 * transaction with its id.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import type { VersionRanges } from '../../facts/capabilityRules'
import { PathAddressMethod } from '../frame/PathAddressMethod'
import { SignMethod } from '../frame/SignMethod'
import type { ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'

const ranges: VersionRanges = { [EDeviceType.Tarnel]: { min: '3.8.0' } }

export class DnxGetAddress extends PathAddressMethod {
  protected readonly chain = 'Dnx'
  override getVersionRange = () => ranges
}

/** Amounts are whole numbers. */
type Payment = {
  path: string | number[]
  toAddress: string
  /**
   * A string, and it reaches the call as one: 9007199254740993 would lose its last digit as a
   * number, which is exact only up to 2^53 − 1.
   */
  amount: string
  fee: string
  paymentIdHex?: string
  inputs: {
    globalIndex: number
    prevIndex: number
    prevOutPubkey: string
    txPubkey: string
    amount: string
  }[]
}

/** Only the device knows what the signatures are made of: it gives the whole transaction. */
export class DnxSignTransaction extends SignMethod<Payment, { txid: string; rawTx: string }> {
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'toAddress', type: 'string', required: true },
    { name: 'amount', type: 'uint', required: true },
    { name: 'fee', type: 'uint', required: true },
    { name: 'paymentIdHex', type: 'hexString' },
    { name: 'inputs', type: 'array', required: true },
  ]
  override getVersionRange = () => ranges

  async run() {
    const { toAddress, amount, fee, paymentIdHex, inputs } = this.payload
    // Inputs keep the caller's order. paymentIdHex is optional, and payment_id is undefined
    // without it.
    const { message } = await this.typedCall('DnxSignTx', 'DnxSignedTx', {
      address_n: this.address_n,
      to_address: toAddress,
      amount,
      fee,
      payment_id: paymentIdHex,
      inputs: inputs.map((input) => ({
        global_index: input.globalIndex,
        prev_index: input.prevIndex,
        prev_out_pubkey: input.prevOutPubkey,
        tx_pubkey: input.txPubkey,
        amount: input.amount,
      })),
    })
    // Both fields are needed: an id without the transaction leaves nothing to send out.
    validateResult(message, ['txid', 'raw_tx'])
    return { txid: message.txid, rawTx: message.raw_tx }
  }
}
