/*
 * Asks the device for Benfen addresses, public keys and signatures. Addresses, keys and messages
 * follow the flow of their frame classes, which get little more than a chain name or a curve from
 * here. A transaction has its own exchange: the raw bytes go out in pieces, the device says after
 * a piece whether it wants more, and the last answer must hold the signature. One version table
 * serves the four classes.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { VersionRanges } from '../../facts/capabilityRules'
import { HexMessageMethod } from '../frame/HexMessageMethod'
import { PathAddressMethod } from '../frame/PathAddressMethod'
import { PublicKeyMethod } from '../frame/PublicKeyMethod'
import { RawTxMethod, rawTxRule } from '../frame/RawTxMethod'
import type { ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'
import { sendDataInPieces } from '../helpers/sendDataInPieces'

const ranges: VersionRanges = { model_tarnel1s: { min: '3.11.0' }, [EDeviceType.Ulvo]: { min: '4.12.0' } }

export class BenfenGetAddress extends PathAddressMethod {
  protected readonly chain = 'Benfen'
  override strictCheckDeviceSupport = true
  override getVersionRange = () => ranges
}

export class BenfenGetPublicKey extends PublicKeyMethod {
  protected readonly curve = 'ed25519'
  protected readonly coinType = 728
  override strictCheckDeviceSupport = true
  override getVersionRange = () => ranges
}

export class BenfenSignMessage extends HexMessageMethod<{ signature: string }> {
  override getVersionRange = () => ranges
  run = () => this.sign('Benfen')
}

/** What the device says to a piece: the signature, or how much it still wants. */
type Told = { signature?: string; data_length?: number }
/**
 * Both calls accept either type, since a short transaction is signed at once and a longer one
 * first brings a request for more.
 */
const answers = ['BenfenSignedTx', 'BenfenTxRequest'] as const

export class BenfenSignTransaction extends RawTxMethod<{ signature: string }, { coinType?: string }> {
  protected override readonly rules: readonly ParamRule[] = [rawTxRule, { name: 'coinType', type: 'string' }]
  override getVersionRange = () => ranges

  async run() {
    const { rawTx, coinType } = this.payload
    // The coin type travels as the hex of its text: 'bf' becomes '6266'. Without one the field
    // stays undefined.
    const question = {
      address_n: this.address_n,
      coin_type: coinType ? bytesHelpers.textToHex(coinType) : undefined,
      raw_tx: '',
    }
    const answer = await sendDataInPieces<Told>({
      data: rawTx,
      start: (firstPiece) => this.typedCall('BenfenSignTx', answers, { ...question, ...firstPiece }),
      goOn: (data_chunk) => this.typedCall('BenfenTxAck', answers, { data_chunk }),
    })
    // An exchange can also end without a signature, so this has to fail before the answer reaches
    // the caller.
    validateResult(answer, ['signature'])
    return answer
  }
}
