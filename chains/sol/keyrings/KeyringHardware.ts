import { base58 } from '@scure/base'
import { buildPathFromTemplate } from '@shared/accounts/derivationPaths'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { convertDeviceResponse } from '../../base/hardware/convertDeviceResponse'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type { DeviceBatch } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { buildMessageBytes } from '../messages/buildMessageBytes'
import { OffchainMessage } from '../messages/OffchainMessage'
import { attachDeviceSignature, getSignedBytes, readDeviceSignature } from './attachDeviceSignature'

type Batch = { params: PrepareHardwareAccountsParams; usedIndexes: number[] }

const { bytesToHex, hexToBytes, utf8ToBytes } = bytesHelpers

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'sol'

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
              ask: () => this.askForAddresses({ ...batch, request }),
            }),
        })
        return found.map(({ address, ...rest }) => ({
          ...rest,
          address,
          publicKey: bytesToHex(base58.decode(address)),
        }))
      },
    })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const { sdk, device, common, signerAddress } = await this.getSigner(deviceParams)
    const rawTx = bytesToHex(getSignedBytes({ encodedTx, signerAddress }))
    const { signature } = await convertDeviceResponse(() =>
      sdk.solSignTransaction(...device, { ...common, rawTx }),
    )
    return attachDeviceSignature({ encodedTx, signature, signerAddress })
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const signer = await this.getSigner(deviceParams)
    const signatures: string[] = []
    // The device shows one after the other.
    for (const unsignedMsg of messages) signatures.push(await this.signOne({ ...signer, unsignedMsg }))
    return signatures
  }

  /** A device puts the header of an off-chain message together itself, and shows what it says. */
  private async signOne({
    sdk,
    device,
    common,
    signerAddress,
    unsignedMsg,
  }: Awaited<ReturnType<KeyringHardware['getSigner']>> & { unsignedMsg: UnsignedMessage }): Promise<string> {
    const { kind, bytes } = buildMessageBytes({ unsignedMsg, signerAddress })
    const message = utf8ToBytes(unsignedMsg.message)
    const messageHex = bytesToHex(message)
    if (kind === 'plain') {
      const { signature } = await convertDeviceResponse(() =>
        sdk.solSignMessage(...device, { ...common, messageHex }),
      )
      return base58.encode(readDeviceSignature({ signature, bytes, signerAddress }))
    }
    const domain = OffchainMessage.processApplicationDomain(unsignedMsg.applicationDomain)
    const { signature, pub } = await convertDeviceResponse(() =>
      sdk.solSignOffchainMessage(...device, {
        ...common,
        messageHex,
        messageVersion: 0,
        messageFormat: OffchainMessage.guessMessageFormat(message),
        ...(kind === 'standardOffchain' && { applicationDomainHex: bytesToHex(domain) }),
      }),
    )
    if (base58.encode(hexToBytes(pub)) !== signerAddress) {
      throw new KelvraLocalError(`The signature isn’t that of ${signerAddress}`)
    }
    return base58.encode(hexToBytes(signature))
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

  private async askForAddresses({
    params: { deviceParams },
    usedIndexes,
    request: { connectId, deviceId, template, showOnDevice },
  }: Batch & { request: DeviceBatch }) {
    const sdk = await this.getHardwareSDKInstance({ connectId })
    return sdk.solGetAddress(connectId, deviceId, {
      ...deviceParams.deviceCommonParams,
      bundle: usedIndexes.map((index, position) => ({
        path: buildPathFromTemplate({ template, index }),
        showOnKelvra: showOnDevice(position),
      })),
    })
  }
}
