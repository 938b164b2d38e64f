/*
 * Gets XRP addresses together with their public keys, and has a device sign payments. An address
 * takes two calls to the device, one for the address and one for the key. A transaction is checked
 * in two layers by init, first its own fields and then those of its payment, and run afterwards
 * maps both to the names the device uses.
 */
import type { VersionRanges } from '../../facts/capabilityRules'
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import { SignMethod } from '../frame/SignMethod'
import { validateParams, type ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'

const ranges: VersionRanges = { model_zelk: { min: '2.9.0' } }

type Told = { address?: string; publicKey?: string; pub?: string }

/** With the key, which the address doesn't tell. */
export class XrpGetAddress extends AddressMethod<PathItem, Told, 'pub'> {
  /**
   * The key comes from a call of its own and may be missing, so it is named as required beside the
   * address.
   */
  protected override readonly alsoRequired = ['pub'] as const
  override getVersionRange = () => ranges

  protected async ask({ address_n, show_display }: Asked<PathItem>) {
    const question = { address_n, show_display }
    const { message } = await this.typedCall('RippleGetAddress', 'RippleAddress', question)
    // The key is asked for only after the address call has succeeded, with the same path, so the
    // two belong together.
    const keys = await this.typedCall('BatchGetPublickeys', 'EcdsaPublicKeys', {
      paths: [{ address_n }],
      ecdsa_curve_name: 'secp256k1',
    })
    // One path was sent, so the first key is the one wanted. A reply without a list leaves pub
    // undefined rather than throwing here.
    const pub = keys.message.public_keys?.[0]
    return { address: message.address, publicKey: pub, pub }
  }
}

type Transaction = {
  fee?: string
  flags?: number
  sequence?: number
  maxLedgerVersion?: number
  /**
   * The amount is a number for callers but goes to the device as text.
   */
  payment: { amount: number; destination: string; destinationTag?: number }
}

export class XrpSignTransaction extends SignMethod<
  { path: string | number[]; transaction: Transaction },
  { serializedTx: string; signature: string }
> {
  protected override readonly minPathLength = 5
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'transaction', type: 'object', required: true },
  ]
  override getVersionRange = () => ranges

  override init(): void {
    super.init()
    // Spreading undefined gives an empty object, so a missing transaction is reported as a missing
    // payment by the rules below and not as a failed property read.
    const transaction = { ...this.payload.transaction }
    validateParams(transaction, [
      { name: 'fee', type: 'string' },
      { name: 'flags', type: 'number' },
      { name: 'sequence', type: 'number' },
      { name: 'maxLedgerVersion', type: 'number' },
      { name: 'payment', type: 'object', required: true },
    ])
    // The payment is spread for the same reason. This step has to follow the one above, which
    // makes sure that payment is an object.
    validateParams({ ...transaction.payment }, [
      { name: 'amount', type: 'number', required: true },
      { name: 'destination', type: 'string', required: true },
      { name: 'destinationTag', type: 'number' },
    ])
  }

  async run() {
    const { fee, flags, sequence, maxLedgerVersion, payment } = this.payload.transaction
    // A payment amount of 1000000 goes out as the string '1000000', and maxLedgerVersion becomes
    // last_ledger_sequence. Optional fields that were left out stay undefined.
    const { message } = await this.typedCall('RippleSignTx', 'RippleSignedTx', {
      address_n: this.address_n,
      fee,
      flags,
      sequence,
      last_ledger_sequence: maxLedgerVersion,
      payment: {
        amount: String(payment.amount),
        destination: payment.destination,
        destination_tag: payment.destinationTag,
      },
    })
    validateResult(message, ['serialized_tx', 'signature'])
    return { serializedTx: message.serialized_tx, signature: message.signature }
  }
}
