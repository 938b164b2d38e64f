/*
 * Gets a certificate and a signature over the caller's challenge, by one of two routes that depend
 * on the model. Tarnel models give both in one reply, others sign first and hand out the
 * certificate in a second exchange. Both routes end in the same two fields, so one check of the
 * result serves them.
 */
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { DeviceModelToTypes } from '../../definitions/modelGroups'
import { getDeviceType } from '../../facts/deviceFacts'
import { validateParams } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'
import { ManagementMethod } from './ManagementMethod'

type Proof = { cert: string; signature: string }

/** Has the device sign a challenge. Whether its certificate is the maker's, only the maker can tell. */
export class DeviceVerify extends ManagementMethod<{ dataHex: string }, Proof> {
  /**
   * Replaces the inherited check, which can't mark a field as required.
   */
  override init(): void {
    validateParams(this.payload, [{ name: 'dataHex', type: 'hexString', required: true }])
  }

  async run() {
    // With or without "0x", the same challenge must give the same digest.
    const data = hexHelpers.stripHexPrefix(this.payload.dataHex)
    const isTarnel = DeviceModelToTypes.model_tarnel.includes(getDeviceType(this.device.features))
    const proof = await (isTarnel ? this.askTarnel(data) : this.askSecureElement(data))
    validateResult(proof, ['cert', 'signature'])
    return proof
  }

  /** Signs a digest of the hex digits, not of the bytes that they spell. */
  private async askTarnel(data: string) {
    // For "c0ffee" that means six characters are hashed, not three bytes.
    const digest = bytesHelpers.bytesToHex(sha256(bytesHelpers.utf8ToBytes(data)))
    const { message } = await this.typedCall('DravoVerifyDeviceRequest', 'DravoVerifyDeviceAck', {
      data: digest,
    })
    return message
  }

  private async askSecureElement(data: string) {
    const signed = await this.typedCall('SESignMessage', 'SEMessageSignature', { message: data })
    const { message } = await this.typedCall('ReadSEPublicCert', 'SEPublicCert')
    return { cert: message.public_cert, signature: signed.message.signature }
  }
}
