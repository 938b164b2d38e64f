/*
 * Reuses Bitcoin's hardware keyring, naming 'neurai' as the network.
 */
import { KeyringHardware as KeyringHardwareBtc } from '../../btc/keyrings/KeyringHardware'

export class KeyringHardware extends KeyringHardwareBtc {
  override readonly hwSdkNetwork = 'neurai'
}
