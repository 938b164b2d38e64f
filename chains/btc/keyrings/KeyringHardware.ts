/*
 * Fills in the two fields that KeyringHardwareBtcBase leaves abstract, for the network 'btc'.
 */
import { scope } from '../core/scope'
import { KeyringHardwareBtcBase } from './KeyringHardwareBtcBase'

export class KeyringHardware extends KeyringHardwareBtcBase {
  override readonly coreApi = scope.hd
  override readonly hwSdkNetwork: string = 'btc'
}
