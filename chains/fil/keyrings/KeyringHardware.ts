/*
 * Gets addresses and signatures from a hardware device. Signing shares signTx with the software
 * keyring: here the callback asks the device, and the signature that returns is checked against
 * the message's sender.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { addToPaths } from '../../base/hardware/addToPaths'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type { PreparedAccount, PrepareHardwareAccountsParams, SignTransactionParams } from '../../base/types'
import { signTx } from '../core/signTx'

const { bytesToHex, hexToBytes } = bytesHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'fil'

  override async prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    const { isTestnet } = await this.getNetwork()
    return this.basePrepareAccountsByAddress({
      params,
      getAddresses: (sdk) => addToPaths(sdk.filecoinGetAddress, { isTestnet }),
    })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const [{ ask }, { isTestnet }] = await Promise.all([
      this.getDeviceSigner(deviceParams),
      this.getNetwork(),
    ])
    return signTx({
      encodedTx,
      // The device receives the whole message instead of the digest that software keys sign. Its
      // answer must be hex of 65 bytes, the last being the recovery number, or signTx can't find
      // the signer and throws.
      sign: async ({ bytes }) => {
        const question = { rawTx: bytesToHex(bytes), isTestnet }
        const { signature } = await ask((sdk) => sdk.filecoinSignTransaction, question)
        return hexToBytes(signature)
      },
    })
  }
}
