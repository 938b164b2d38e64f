import { EMessageTypesTron } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { SignedTx } from '@shared/types/signedTx'
import { convertDeviceResponse } from '../../base/hardware/convertDeviceResponse'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { attachSignature, readOwnTx } from '../core/attachSignature'
import { getMessageBytes, hashMessage } from '../core/hashMessage'
import { readDeviceSignature } from './readDeviceSignature'

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'tron'

  override async prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareHdNormalAccounts(params, {
      buildAddressesInfo: async ({ usedIndexes }) => {
        const batch = { params, usedIndexes }
        const found = await this.baseGetDeviceAccountAddresses({
          ...batch,
          sdkGetAddressFn: (request) =>
            this.getDeviceAccounts({
              ...batch,
              request,
              readAccount: ({ path, payload }) => ({ path, address: checkIsDefined(payload.address) }),
            }),
        })
        return Promise.all(
          found.map(async ({ address, ...rest }) => {
            const { normalizedAddress } = await this.vault.validateAddress(address)
            return { ...rest, address: normalizedAddress || address, publicKey: '' }
          }),
        )
      },
    })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const { sdk, device, common, signerAddress } = await this.getSigner(deviceParams)
    const { txID: digest, raw_data_hex: rawTx } = readOwnTx({ encodedTx, signerAddress })
    const { signature } = await convertDeviceResponse(() =>
      sdk.tronSignTransaction(...device, { ...common, rawTx }),
    )
    return attachSignature({
      encodedTx,
      signature: readDeviceSignature({ signature, digest, signerAddress }),
    })
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const { sdk, device, common, signerAddress } = await this.getSigner(deviceParams)
    const signatures: string[] = []
    // The device shows one after the other.
    for (const unsignedMsg of messages) {
      const digest = hashMessage(unsignedMsg)
      const messageHex = bytesHelpers.bytesToHex(getMessageBytes(unsignedMsg))
      const messageType = unsignedMsg.type === EMessageTypesTron.SIGN_MESSAGE ? 'V1' : 'V2'
      const { signature } = await convertDeviceResponse(() =>
        sdk.tronSignMessage(...device, { ...common, messageHex, messageType }),
      )
      signatures.push(readDeviceSignature({ signature, digest, signerAddress }))
    }
    return signatures
  }

  private async getSigner(given: DeviceParams | undefined) {
    const { dbDevice, deviceCommonParams } = checkIsDefined(given, 'The device is missing')
    const [{ path, address: signerAddress }, sdk] = await Promise.all([
      this.vault.getAccount(),
      this.getHardwareSDKInstance(dbDevice),
    ])
    const device: [connectId: string, deviceId: string] = [dbDevice.connectId, dbDevice.deviceId]
    return { sdk, device, common: { ...deviceCommonParams, path }, signerAddress }
  }
}
