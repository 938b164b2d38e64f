/*
 * Has the device sign a PSBT and returns the signed one. `init` checks the input and settles the
 * coin's name, which `run` sends, so it has to come first. `run` also turns one vague parse
 * failure of the smaller models into an error that names their limit.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { UI_REQUEST } from '../../definitions/events'
import { HardwareError } from '../../definitions/HardwareError'
import { DeviceModelToTypes } from '../../definitions/modelGroups'
import type { VersionRanges } from '../../facts/capabilityRules'
import { getDeviceType } from '../../facts/deviceFacts'
import { BaseMethod } from '../frame/BaseMethod'
import { validateParams } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'
import { getCoinInfo } from '../helpers/coins'

/** Smaller models read no more coins of a PSBT. */
const MAX_COINS = 5

export class BtcSignPsbt extends BaseMethod<{ psbt: string; coin: string }, { psbt: string }> {
  private coinName = ''

  override getVersionRange = (): VersionRanges => ({
    ulvo: { min: '4.9.3' },
    model_tarnel1s: { min: '3.10.1' },
  })

  init(): void {
    this.checkDeviceId = true
    this.allowDeviceMode = [...this.allowDeviceMode, UI_REQUEST.NOT_INITIALIZE]
    validateParams(this.payload, [
      { name: 'psbt', type: 'hexString', required: true },
      { name: 'coin', type: 'string' },
    ])
    // There is no path to tell the coin from, so `coin` has to be given, though the rule above
    // lets it be absent.
    this.coinName = getCoinInfo(undefined, this.payload.coin).name
  }

  async run() {
    const { psbt } = this.payload
    try {
      const { message } = await this.typedCall('SignPsbt', 'SignedPsbt', { psbt, coin_name: this.coinName })
      validateResult(message, ['psbt'])
      return message
    } catch (error) {
      const isSmall = DeviceModelToTypes.model_tarnel1s.includes(getDeviceType(this.device.features))
      // The device's text is the one sign of this case, so the model is checked too. The same text
      // from another model, and any other error, goes on unchanged.
      if (isSmall && error instanceof Error && error.message.includes('PSBT parse failed')) {
        const { BTCPsbtTooManyUtxos } = HardwareErrorCode
        throw new HardwareError(BTCPsbtTooManyUtxos, 'PSBT too many utxos', { count: MAX_COINS })
      }
      throw error
    }
  }
}
