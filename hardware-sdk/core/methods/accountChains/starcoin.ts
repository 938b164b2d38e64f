/*
 * Gets Starcoin addresses and public keys, has a device sign transactions and messages, and has it
 * verify a signed message. Addresses and signatures are left to the base classes, which are told
 * only the chain's name. Public keys are asked for path by path and checked together at the end.
 * Verifying needs no path, as the key comes with the payload, so that class stands on BaseMethod
 * and does its own set-up in init.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import { UI_REQUEST } from '../../definitions/events'
import { BaseMethod } from '../frame/BaseMethod'
import { BundleMethod, type PathItem } from '../frame/BundleMethod'
import { HexMessageMethod } from '../frame/HexMessageMethod'
import { PathAddressMethod } from '../frame/PathAddressMethod'
import { RawTxMethod } from '../frame/RawTxMethod'
import { validateParams } from '../frame/validateParams'
import { validateResults } from '../frame/validateResult'
import { serializedPath } from '../helpers/paths'

export class StarcoinGetAddress extends PathAddressMethod {
  protected readonly chain = 'Starcoin'
}

type PublicKey = { path: string; public_key: string }

export class StarcoinGetPublicKey extends BundleMethod<PathItem, PublicKey> {
  async run() {
    const results: ({ path: string } & MessageOf<'StarcoinPublicKey'>)[] = []
    for (const { address_n, show_display } of this.params) {
      const question = { address_n, show_display }
      const { message } = await this.typedCall('StarcoinGetPublicKey', 'StarcoinPublicKey', question)
      // The whole reply is kept beside the path, so other fields that the device sends reach the
      // caller too.
      results.push({ path: serializedPath(address_n), ...message })
    }
    // The replies are checked in one go after the loop: each needs its public_key, and there must
    // be as many as there were params.
    validateResults(results, ['public_key'], { expectedLength: this.params.length })
    return this.answer(results)
  }
}

export class StarcoinSignTransaction extends RawTxMethod<{ signature: string }> {
  run = () => this.sign('Starcoin')
}

export class StarcoinSignMessage extends HexMessageMethod<{ signature: string }> {
  run = () => this.sign('Starcoin')
}

type SignedMessage = { publicKey: string; messageHex: string; signature: string }

export class StarcoinVerifyMessage extends BaseMethod<SignedMessage, { message?: string }> {
  init(): void {
    this.checkDeviceId = true
    this.allowDeviceMode = [UI_REQUEST.NOT_INITIALIZE]
    validateParams(this.payload, [
      { name: 'publicKey', type: 'string', required: true },
      { name: 'messageHex', type: 'hexString', required: true },
      { name: 'signature', type: 'hexString', required: true },
    ])
  }

  async run() {
    const { publicKey: public_key, messageHex, signature } = this.payload
    const question = { public_key, message: messageHex, signature }
    // The result is the text of the device's Success reply, not a boolean, and it may be absent.
    return (await this.typedCall('StarcoinVerifyMessage', 'Success', question)).message
  }
}
