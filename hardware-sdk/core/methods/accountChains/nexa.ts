/*
 * Asks the device for Nexa addresses and has it sign a transaction's inputs one by one. Init
 * checks the inputs and parses their paths into a list. Run sends the first with the total count,
 * and from then on the device leads: an answer brings a signature and either names the next input
 * or ends the exchange. Signatures are therefore returned in the order of the device's requests,
 * each with the index of its input.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError, TypedError } from '../../definitions/HardwareError'
import type { VersionRanges } from '../../facts/capabilityRules'
import { AddressMethod } from '../frame/AddressMethod'
import { BaseMethod } from '../frame/BaseMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import { validateParams } from '../frame/validateParams'
import { validatePath } from '../helpers/paths'

const ranges: VersionRanges = { model_zelk: { min: '3.2.0' }, model_havra: { min: '4.4.0' } }

type Item = PathItem & { prefix?: string; scheme?: string }
type Told = { address?: string; pub?: string }

export class NexaGetAddress extends AddressMethod<Item, Told, 'pub'> {
  /**
   * Makes the key as necessary as the address, so an answer without it fails.
   */
  protected override readonly alsoRequired = ['pub'] as const
  protected override readonly itemRules = [
    { name: 'prefix', type: 'string' },
    { name: 'scheme', type: 'string' },
  ] as const
  override getVersionRange = () => ranges

  protected async ask({ address_n, show_display, prefix, scheme }: Asked<Item>) {
    const question = { address_n, show_display, prefix, scheme }
    const { message } = await this.typedCall('NexaGetAddress', 'NexaAddress', question)
    return { pub: message.public_key, address: message.address }
  }
}

/** The message is what the signature covers. */
type Input = { path: string; message: string; prefix: string }
type Signature = { index: number; signature: string }

const answers = ['NexaTxInputRequest', 'NexaSignedTx'] as const

export class NexaSignTransaction extends BaseMethod<{ inputs: Input[] }, Signature[]> {
  private inputs: { address_n: number[]; raw_message: string }[] = []
  override getVersionRange = () => ranges

  init(): void {
    this.checkDeviceId = true
    validateParams(this.payload, [{ name: 'inputs', type: 'array', required: true }])
    // Each input is checked before its path is parsed, so that a wrong one stops the call before
    // the first is sent. The list keeps the caller's order, because the device later refers to
    // inputs by position.
    this.inputs = this.payload.inputs.map((input) => {
      const rules = ['path', 'message', 'prefix'].map(
        (name) => ({ name, type: 'string', required: true }) as const,
      )
      validateParams(input, rules)
      return { address_n: validatePath(input.path, 3), raw_message: input.message }
    })
  }

  /** Each answer has the signature of the input before it. */
  async run() {
    const signatures: Signature[] = []
    // The input whose signature is due next. It starts at 0, as the first call carries that input.
    let index = 0
    let answer = await this.typedCall('NexaSignTx', answers, {
      ...this.inputs[0],
      prefix: this.payload.inputs[0]?.prefix,
      input_count: this.inputs.length,
    })
    while (true) {
      const { signature } = answer.message
      if (!signature) {
        throw new HardwareError(HardwareErrorCode.ResponseUnexpectTypeError, 'signature is not valid')
      }
      // Stored before the type is looked at, because the final answer brings the last signature
      // too. Returning first would lose it.
      signatures.push({ index, signature })
      if (answer.type === 'NexaSignedTx') return signatures
      // After the push, index moves on to the input that is sent next. With three inputs, a
      // request for 2 sends the third, and the following signature is stored under 2. A missing
      // request_index becomes -1, which finds no input, just as 3 does, and both end in the error
      // below.
      index = answer.message.request_index ?? -1
      const input = this.inputs[index]
      if (!input) throw TypedError('Runtime', 'The device asks for an input that there isn’t')
      answer = await this.typedCall('NexaTxInputAck', answers, input)
    }
  }
}
