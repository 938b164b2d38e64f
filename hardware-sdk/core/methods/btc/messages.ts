/*
 * Signs a message with the key of a path, and verifies such a signature, both on the device. In
 * each class `init` settles the coin's name, which `run` then sends, so `init` has to come first.
 * Signing finds the script type from the path, and what a site asks for changes both the flags of
 * the message and the firmware it needs.
 */
import { getScriptType } from '@shared/accounts/scriptTypes'
import type { MessageOf } from '../../../protocol/messageTable'
import type { VersionRanges } from '../../facts/capabilityRules'
import { UI_REQUEST } from '../../definitions/events'
import { BaseMethod } from '../frame/BaseMethod'
import { SignMethod } from '../frame/SignMethod'
import { validateParams, type ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'
import { getCoinInfo } from '../helpers/coins'

type Message = {
  path: string | number[]
  messageHex: string
  coin?: string
  noScriptType?: boolean
  /** What a site asks for. */
  dAppSignType?: string
}

export class BtcSignMessage extends SignMethod<Message, { address: string; signature: string }> {
  protected override readonly minPathLength = 0
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'messageHex', type: 'hexString', required: true },
    { name: 'coin', type: 'string' },
    { name: 'noScriptType', type: 'boolean' },
    { name: 'dAppSignType', type: 'string' },
  ]
  private coinName = ''

  override init(): void {
    super.init()
    // Reads `address_n`, so it has to follow `super.init()`. The path can tell the coin when
    // `coin` is absent.
    this.coinName = getCoinInfo(this.address_n, this.payload.coin).name
  }

  /**
   * Looks at the payload each time it is called. Without `dAppSignType` the range is empty and
   * older firmware may sign.
   */
  override getVersionRange = (): VersionRanges =>
    this.payload.dAppSignType ? { ulvo: { min: '4.9.3' } } : {}

  async run() {
    const { address_n, coinName: coin_name } = this
    const { messageHex, noScriptType = false, dAppSignType } = this.payload
    // With "bip322-simple", `no_script_type` is `false` even if the caller set `noScriptType`;
    // "ecdsa" makes it `true` in any case. Any other value leaves it to the caller's flag.
    const { message } = await this.typedCall('SignMessage', 'MessageSignature', {
      address_n,
      message: messageHex,
      coin_name,
      script_type: getScriptType(address_n),
      no_script_type: dAppSignType === 'ecdsa' || (dAppSignType !== 'bip322-simple' && noScriptType),
      is_bip322_simple: dAppSignType === 'bip322-simple',
    })
    validateResult(message, ['address', 'signature'])
    return message
  }
}

type SignedMessage = { address: string; messageHex: string; signature: string; coin: string }

export class BtcVerifyMessage extends BaseMethod<SignedMessage, MessageOf<'Success'>> {
  private coinName = ''

  init(): void {
    this.checkDeviceId = true
    this.allowDeviceMode = [...this.allowDeviceMode, UI_REQUEST.NOT_INITIALIZE]
    validateParams(this.payload, [
      { name: 'address', type: 'string', required: true },
      { name: 'messageHex', type: 'hexString', required: true },
      { name: 'signature', type: 'hexString', required: true },
      { name: 'coin', type: 'string', required: true },
    ])
    // An address doesn't go into the choice of coin, so `coin` is required here, unlike for
    // signing.
    this.coinName = getCoinInfo(undefined, this.payload.coin).name
  }

  async run() {
    const { address, messageHex, signature } = this.payload
    const { message } = await this.typedCall('VerifyMessage', 'Success', {
      address,
      message: messageHex,
      signature,
      coin_name: this.coinName,
    })
    // The result is the device's `Success` message itself, not a boolean.
    return message
  }
}
