import { accountHelpers } from '@shared/accounts/accountHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type { DeviceBatch } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { readEncodedTx } from '../transactions/readEncodedTx'
import { hardwareEvmSignMessage } from './hardwareEvmSignMessage'
import { hardwareEvmSignTransaction } from './hardwareEvmSignTransaction'

type Batch = { params: PrepareHardwareAccountsParams; usedIndexes: number[] }

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'evm'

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
          address: address.toLowerCase(),
          publicKey: '',
        }))
      },
    })
  }

  override async signTransaction({ unsignedTx, deviceParams }: SignTransactionParams): Promise<SignedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const signer = await this.getSigner(deviceParams)
    return hardwareEvmSignTransaction({
      ...signer,
      signerAddress: encodedTx.from ?? signer.signerAddress,
      encodedTx,
    })
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const signer = await this.getSigner(deviceParams)
    const chainId = Number(signer.chainId)
    const signatures: string[] = []
    // The device shows one after the other.
    for (const unsignedMsg of messages) {
      signatures.push(await hardwareEvmSignMessage({ ...signer, chainId, unsignedMsg }))
    }
    return signatures
  }

  private async getSigner(device: DeviceParams | undefined) {
    const deviceParams = checkIsDefined(device, 'The device is missing')
    const [{ path, address: signerAddress }, chainId, sdk] = await Promise.all([
      this.vault.getAccount(),
      this.getNetworkChainId(),
      this.getHardwareSDKInstance(deviceParams.dbDevice),
    ])
    return { path, signerAddress, chainId, sdk, deviceParams }
  }

  private async askForAddresses({
    params: { deviceParams },
    usedIndexes,
    request: { connectId, deviceId, template, showOnDevice },
  }: Batch & { request: DeviceBatch }) {
    const [sdk, chainId] = await Promise.all([
      this.getHardwareSDKInstance({ connectId }),
      this.getNetworkChainId(),
    ])
    return sdk.evmGetAddress(connectId, deviceId, {
      ...deviceParams.deviceCommonParams,
      bundle: usedIndexes.map((index, position) => ({
        path: accountHelpers.buildPathFromTemplate({ template, index }),
        showOnKelvra: showOnDevice(position),
        chainId: Number(chainId),
      })),
    })
  }
}
