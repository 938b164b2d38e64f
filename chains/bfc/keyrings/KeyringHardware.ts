/*
 * Sui's hardware keyring with the network name, dialect and SDK calls of Benfen.
 */
import type { HardwareSdk } from '../../base/types'
import { KeyringHardware as KeyringHardwareSui } from '../../sui/keyrings/KeyringHardware'
import { bfcDialect } from '../bfcDialect'

export class KeyringHardware extends KeyringHardwareSui {
  override readonly hwSdkNetwork = 'bfc'
  protected override readonly dialect = bfcDialect

  /**
   * The keys are the inherited keyring's names for its calls, so they stay while the SDK's methods
   * differ.
   */
  protected override pickCalls(sdk: HardwareSdk) {
    return {
      getAddress: sdk.benfenGetAddress,
      getPublicKey: sdk.benfenGetPublicKey,
      signTransaction: sdk.benfenSignTransaction,
      signMessage: sdk.benfenSignMessage,
    }
  }
}
