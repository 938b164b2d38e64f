/*
 * Asks a device for Aptos addresses and public keys, and for signatures of transactions,
 * structured messages and sign-in texts. Parameters are checked first, then the firmware, then the
 * device is asked, and an answer without its signature is refused. The sign-in text has a range of
 * firmware of its own, and one type of transaction has stricter limits on top of the common range.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import { formatFullMessage } from '@shared/helpers/aptosMessage'
import type { VersionRanges } from '../../facts/capabilityRules'
import { PathAddressMethod } from '../frame/PathAddressMethod'
import { PublicKeyMethod } from '../frame/PublicKeyMethod'
import { RawTxMethod, rawTxRule } from '../frame/RawTxMethod'
import { SignMethod } from '../frame/SignMethod'
import { validateParams, type ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'
import { serializedPath } from '../helpers/paths'

const ranges: VersionRanges = { model_zelk: { min: '2.6.0' } }

type Path = { path: string | number[] }

export class AptosGetAddress extends PathAddressMethod {
  protected readonly chain = 'Aptos'
  override getVersionRange = () => ranges
}

export class AptosGetPublicKey extends PublicKeyMethod {
  protected readonly curve = 'ed25519'
  protected readonly coinType = 637
  override getVersionRange = () => ranges
}

/** Of transactions that others sign, too, or pay the fee of. */
const sharedRanges: VersionRanges = {
  [EDeviceType.Ulvo]: { min: '4.14.0' },
  model_tarnel1s: { min: '3.12.0' },
  [EDeviceType.Tarnel]: { min: '3.10.0' },
}

export class AptosSignTransaction extends RawTxMethod<{ signature: string }, { transactionType?: number }> {
  /**
   * This list takes the place of the inherited one, so the rule for the raw transaction is put in
   * again beside the new one.
   */
  protected override readonly rules: readonly ParamRule[] = [
    rawTxRule,
    { name: 'transactionType', type: 'number' },
  ]
  override getVersionRange = () => ranges

  async run() {
    const { transactionType: tx_type } = this.payload
    // Has to come before the call, so that older firmware is never sent a type that it can't sign.
    // Type 1 alone is held to these limits: a Tarnel with 3.9.0 signs type 0 but is refused type
    // 1, which it takes from 3.10.0 on. With no type given, the common range is enough.
    this.checkFeatureVersionLimit(tx_type === 1, () => sharedRanges)
    const question = { ...this.request, tx_type }
    const { message } = await this.typedCall('AptosSignTx', 'AptosSignedTx', question)
    validateResult(message, ['signature'])
    return message
  }
}

type Parts = { address?: string; chainId?: string; application?: string; nonce: string; message: string }
type Signed = { path: string; address: string; signature: string }

export class AptosSignMessage extends SignMethod<
  Path & { payload: Parts },
  Signed & { fullMessage: string }
> {
  /**
   * Says no more than that there is an object; what is inside is checked in init.
   */
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'payload', type: 'object', required: true },
  ]
  override getVersionRange = () => ranges

  override init(): void {
    // Runs first, so the payload is known to be an object before its parts are looked at.
    super.init()
    // What is missing is as good as not given.
    const given = Object.entries({ ...this.payload.payload }).filter(([, value]) => value !== undefined)
    // Works on a copy without the undefined parts, so { address: undefined } passes like {}, while
    // an undefined nonce still fails as missing. The payload itself stays as the caller gave it.
    validateParams(Object.fromEntries(given), [
      { name: 'address', type: 'string' },
      { name: 'chainId', type: 'string' },
      { name: 'application', type: 'string' },
      { name: 'nonce', type: 'string', required: true },
      { name: 'message', type: 'string', required: true },
    ])
  }

  async run() {
    const { chainId: chain_id, address, application, nonce, message: text } = this.payload.payload
    // The parts go to the device one by one, not as a finished text; chainId is renamed to the
    // field that the message has.
    const { message } = await this.typedCall('AptosSignMessage', 'AptosMessageSignature', {
      address_n: this.address_n,
      payload: { address, chain_id, application, nonce, message: text },
    })
    validateResult(message, ['address', 'signature'])
    // Put together here from the same parts that the device was sent, since the caller needs the
    // full text to check the signature. A change to the parts sent above has to be made here as
    // well, or the two no longer match.
    const fullMessage = formatFullMessage(this.payload.payload)
    return { path: serializedPath(this.address_n), ...message, fullMessage }
  }
}

export class AptosSignInMessage extends SignMethod<Path & { payload: string }, Signed> {
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'payload', type: 'string', required: true },
  ]
  /**
   * Names a single model, unlike the range that the other classes share.
   */
  override getVersionRange = (): VersionRanges => ({ [EDeviceType.Ulvo]: { min: '4.16.0' } })

  async run() {
    const { message } = await this.typedCall('AptosSignSIWAMessage', 'AptosMessageSignature', {
      address_n: this.address_n,
      siwa_payload: this.payload.payload,
    })
    // Both fields are promised by the result's type, so an answer that lacks either ends in an
    // error instead of a partial result.
    validateResult(message, ['address', 'signature'])
    return { path: serializedPath(this.address_n), ...message }
  }
}
