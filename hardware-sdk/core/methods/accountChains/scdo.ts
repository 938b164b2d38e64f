/*
 * Gets Scdo addresses and has a device sign messages and transactions, all under one firmware
 * range. The address class only names its chain to its base. A transaction is checked field by
 * field in init, and run then renames its fields to those of the device's message.
 */
import type { VersionRanges } from '../../facts/capabilityRules'
import { HexMessageMethod } from '../frame/HexMessageMethod'
import { PathAddressMethod } from '../frame/PathAddressMethod'
import { SignMethod } from '../frame/SignMethod'
import { validateParams, type ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'

const ranges: VersionRanges = { model_havra: { min: '4.10.0' } }

export class ScdoGetAddress extends PathAddressMethod {
  protected readonly chain = 'Scdo'
  override getVersionRange = () => ranges
}

export class ScdoSignMessage extends HexMessageMethod<{ signature: string }> {
  override getVersionRange = () => ranges

  async run() {
    const { message } = await this.typedCall('ScdoSignMessage', 'ScdoSignedMessage', this.request)
    validateResult(message, ['signature'])
    // The whole message is returned here, whereas the transaction below gives back only two chosen
    // fields.
    return message
  }
}

/** As the network's own JSON has it. */
type Transaction = {
  Type: number
  From: string
  To: string
  Amount: number
  AccountNonce: number
  GasPrice: number
  GasLimit: number
  Timestamp: number
  Payload: string
}

export class ScdoSignTransaction extends SignMethod<
  { path: string | number[]; transaction: Transaction },
  { hash: string; signature: string }
> {
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'transaction', type: 'object', required: true },
  ]
  override getVersionRange = () => ranges

  /**
   * The rules above cover the transaction only as an object. Its nine fields are checked here, so
   * that run can read them without further tests.
   */
  override init(): void {
    super.init()
    // The as const keeps 'number' and 'string' as literal types, so that the mapped objects still
    // fit ParamRule.
    validateParams(this.payload.transaction, [
      ...['Type', 'Amount', 'AccountNonce', 'GasPrice', 'GasLimit', 'Timestamp'].map(
        (name) => ({ name, type: 'number', required: true }) as const,
      ),
      ...['From', 'To', 'Payload'].map((name) => ({ name, type: 'string', required: true }) as const),
    ])
  }

  async run() {
    const { transaction } = this.payload
    // Values pass unchanged and only the names differ: an AccountNonce of 7 goes out as
    // account_nonce 7. A field added to the type has to be added to the checks in init and here as
    // well.
    const { message } = await this.typedCall('ScdoSignTx', 'ScdoSignedTx', {
      address_n: this.address_n,
      type: transaction.Type,
      from: transaction.From,
      to: transaction.To,
      amount: transaction.Amount,
      account_nonce: transaction.AccountNonce,
      gas_price: transaction.GasPrice,
      gas_limit: transaction.GasLimit,
      timestamp: transaction.Timestamp,
      payload: transaction.Payload,
    })
    validateResult(message, ['hash', 'signature'])
    return { hash: message.hash, signature: message.signature }
  }
}
