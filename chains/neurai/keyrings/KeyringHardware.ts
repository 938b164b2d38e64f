import { KeyringHardware as KeyringHardwareBtc } from '../../btc/keyrings/KeyringHardware'
import { scope } from '../core/scope'

export class KeyringHardware extends KeyringHardwareBtc {
  override readonly coreApi = scope.hd
  override readonly hwSdkNetwork = 'neurai'
}
