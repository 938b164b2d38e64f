/*
 * Has the device sign a service's challenge for a login. Init checks that the domain and the
 * challenge are there, run sends both as hex, and the answer must name the public key and the path
 * that were used.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { MessageOf } from '../../../protocol/messageTable'
import { UI_REQUEST } from '../../definitions/events'
import type { VersionRanges } from '../../facts/capabilityRules'
import { BaseMethod } from '../frame/BaseMethod'
import { validateParams } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'

const { bytesToHex, hexToBytes, textToHex } = bytesHelpers

type Answer = MessageOf<'LnurlAuthResp'> & { pub: string }

/** Signs a service's challenge. The device has a key for each service, and finds it by itself. */
export class LnurlAuth extends BaseMethod<{ domain: string; k1: string }, Answer> {
  override allowDeviceMode = [UI_REQUEST.NOT_INITIALIZE]
  override getVersionRange = (): VersionRanges => ({
    model_zelk: { min: '3.7.0' },
    model_havra: { min: '4.8.0' },
  })

  init(): void {
    this.checkDeviceId = true
    validateParams(this.payload, [
      { name: 'domain', type: 'string', required: true },
      { name: 'k1', type: 'string', required: true },
    ])
  }

  async run() {
    const { domain, k1 } = this.payload
    // The domain is plain text and is encoded, while k1 is hex already. Its way through bytes and
    // back gives it the helper's usual spelling.
    const question = { domain: textToHex(domain), data: bytesToHex(hexToBytes(k1)) }
    const { message } = await this.typedCall('LnurlAuth', 'LnurlAuthResp', question)
    validateResult(message, ['publickey', 'path'])
    // The key is returned twice, as publickey and as pub, beside the answer's other fields.
    return { ...message, pub: message.publickey }
  }
}
