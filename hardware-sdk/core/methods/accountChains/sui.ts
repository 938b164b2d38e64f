/*
 * Gets Sui addresses and public keys and has a device sign messages and transactions. Most of the
 * work lies in the base classes, which get the chain, curve or coin type from here. Signing a
 * transaction has two ways: older firmware gets it whole in one message, newer firmware in pieces
 * that it asks for.
 */
import { supportsFrom, type VersionRanges } from '../../facts/capabilityRules'
import { HexMessageMethod } from '../frame/HexMessageMethod'
import { PathAddressMethod } from '../frame/PathAddressMethod'
import { PublicKeyMethod } from '../frame/PublicKeyMethod'
import { RawTxMethod } from '../frame/RawTxMethod'
import { validateResult } from '../frame/validateResult'
import { sendDataInPieces } from '../helpers/sendDataInPieces'

const ranges: VersionRanges = { model_zelk: { min: '3.0.0' }, model_havra: { min: '4.3.0' } }
const messageRanges: VersionRanges = { model_zelk: { min: '3.4.0' }, model_havra: { min: '4.6.0' } }
/**
 * These versions don't bar a device from signing; they only choose how the transaction is sent. A
 * model_havra at 4.5.0 meets ranges but not these, so it gets the transaction whole.
 */
const piecesFrom: VersionRanges = { model_zelk: { min: '3.7.0' }, model_havra: { min: '4.8.0' } }

export class SuiGetAddress extends PathAddressMethod {
  protected readonly chain = 'Sui'
  override getVersionRange = () => ranges
}

export class SuiGetPublicKey extends PublicKeyMethod {
  protected readonly curve = 'ed25519'
  protected readonly coinType = 784
  override getVersionRange = () => ranges
}

export class SuiSignMessage extends HexMessageMethod<{ signature: string }> {
  override getVersionRange = () => messageRanges
  run = () => this.sign('Sui')
}

/** What the device says to a piece: the signature, or how much it still wants. */
type Told = { signature?: string; data_length?: number }
const answers = ['SuiSignedTx', 'SuiTxRequest'] as const

export class SuiSignTransaction extends RawTxMethod<{ signature: string }> {
  override getVersionRange = () => ranges

  async run() {
    const answer = await this.send()
    // The type allows a reply without a signature, since a request for more data has none. The
    // check makes sure that the last answer has one.
    validateResult(answer, ['signature'])
    return answer
  }

  private async send(): Promise<Told> {
    if (!supportsFrom(this.device.features, piecesFrom)) {
      return (await this.typedCall('SuiSignTx', 'SuiSignedTx', this.request)).message
    }
    return sendDataInPieces<Told>({
      data: this.payload.rawTx,
      // raw_tx is emptied because this.request holds the whole transaction, which would otherwise
      // go out at once. firstPiece is spread last, so its fields win.
      start: (firstPiece) =>
        this.typedCall('SuiSignTx', answers, { ...this.request, raw_tx: '', ...firstPiece }),
      // Either reply may follow a piece: SuiTxRequest when more is wanted, SuiSignedTx at the end.
      goOn: (data_chunk) => this.typedCall('SuiTxAck', answers, { data_chunk }),
    })
  }
}
