/*
 * Signs and verifies messages given as hex, and signs typed data by its hashes. Each class sets
 * the rules for its payload, makes one typed call and returns the message that comes back. The
 * signing classes send the address_n from SignMethod and insist on an address and a signature in
 * the answer, while the verifying class takes an address from the caller and has no path.
 */
import type { VersionRanges } from '../../facts/capabilityRules'
import { UI_REQUEST } from '../../definitions/events'
import { BaseMethod } from '../frame/BaseMethod'
import { SignMethod } from '../frame/SignMethod'
import { validateParams, type ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'
import { getMessageSuffix } from './getMessageSuffix'

export type EvmMessageSignature = { address: string; signature: string }

type Message = { path: string | number[]; messageHex: string; chainId?: number }

export class EvmSignMessage extends SignMethod<Message, EvmMessageSignature> {
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'messageHex', type: 'hexString', required: true },
    { name: 'chainId', type: 'number' },
  ]

  async run() {
    const suffix = getMessageSuffix(this.device)
    const { messageHex, chainId: chain_id } = this.payload
    // Request and answer take the same suffix, as each firmware pairs names of one kind. chain_id
    // stays undefined unless the caller gave a chain.
    const { message } = await this.typedCall(
      `EthereumSignMessage${suffix}`,
      `EthereumMessageSignature${suffix}`,
      { address_n: this.address_n, message: messageHex, chain_id },
    )
    // An answer that lacks one of the two fields must not reach the caller as a result.
    validateResult(message, ['address', 'signature'])
    return message
  }
}

type Hashes = { path: string | number[]; domainHash: string; messageHash: string }

/** Typed data whose hashes are all that the device gets. */
export class EvmSignMessageEIP712 extends SignMethod<Hashes, EvmMessageSignature> {
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'domainHash', type: 'hexString', required: true },
    { name: 'messageHash', type: 'hexString', required: true },
  ]
  override getVersionRange = (): VersionRanges => ({
    model_zelk: { min: '2.1.9' },
    model_tarnel1s: { min: '3.14.0' },
  })

  async run() {
    const { domainHash: domain_hash, messageHash: message_hash } = this.payload
    // This message has one name for older and newer firmware, so no suffix is added.
    const { message } = await this.typedCall('EthereumSignMessageEIP712', 'EthereumMessageSignature', {
      address_n: this.address_n,
      domain_hash,
      message_hash,
    })
    validateResult(message, ['address', 'signature'])
    return message
  }
}

type SignedMessage = { address: string; messageHex: string; signature: string; chainId?: number }

export class EvmVerifyMessage extends BaseMethod<SignedMessage, { message?: string }> {
  init(): void {
    this.checkDeviceId = true
    // Extends the inherited modes instead of replacing them, so what BaseMethod allows stays
    // allowed. The request brings its own address and signature and names no path on the device.
    this.allowDeviceMode = [...this.allowDeviceMode, UI_REQUEST.NOT_INITIALIZE]
    validateParams(this.payload, [
      { name: 'address', type: 'string', required: true },
      { name: 'messageHex', type: 'hexString', required: true },
      { name: 'signature', type: 'hexString', required: true },
      { name: 'chainId', type: 'number' },
    ])
  }

  async run() {
    const { signature, messageHex, address, chainId: chain_id } = this.payload
    // A signature that doesn't fit the address makes the call reject, so the caller learns of it
    // by an error and not by a returned value.
    const { message } = await this.typedCall(
      `EthereumVerifyMessage${getMessageSuffix(this.device)}`,
      'Success',
      {
        signature,
        message: messageHex,
        address,
        chain_id,
      },
    )
    return message
  }
}
