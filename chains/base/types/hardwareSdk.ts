import type { HardwareErrorPayload } from '@shared/errors/HardwareErrorPayload'
import type { DeviceCommonParams } from '@shared/types/deviceParams'
import type { HwAllNetworkAddress, HwAllNetworkAddressRequest } from './prepareAccounts'

/** The hardware SDK tells failures in its answer; it doesn't throw them. */
export type HardwareSdkResponse<Payload> =
  | { success: true; payload: Payload }
  | { success: false; payload: HardwareErrorPayload }

export type HardwareSdkMethod<Params, Payload> = (
  connectId: string,
  deviceId: string,
  params: DeviceCommonParams & Params,
) => Promise<HardwareSdkResponse<Payload>>

type EvmDeviceTransaction = {
  to: string
  value: string
  data: string
  nonce: string
  gasLimit: string
  chainId: number
  gasPrice?: string
  maxFeePerGas?: string
  maxPriorityFeePerGas?: string
  accessList?: { address: string; storageKeys: string[] }[]
}

/** What the keyrings call of the hardware SDK. A chain adds its methods here. */
export interface HardwareSdk {
  /** In the order of the bundle. One address may fail alone. */
  allNetworkGetAddress: HardwareSdkMethod<{ bundle: HwAllNetworkAddressRequest[] }, HwAllNetworkAddress[]>
  evmGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean; chainId?: number }[] },
    { path: string; address: string }[]
  >
  evmSignTransaction: HardwareSdkMethod<
    { path: string; transaction: EvmDeviceTransaction },
    { v: string; r: string; s: string }
  >
  evmSignMessage: HardwareSdkMethod<
    { path: string; messageHex: string; chainId?: number },
    { address: string; signature: string }
  >
  evmSignTypedData: HardwareSdkMethod<
    {
      path: string
      metamaskV4Compat: boolean
      data: object
      domainHash?: string
      messageHash?: string
      chainId?: number
    },
    { address: string; signature: string }
  >
}
