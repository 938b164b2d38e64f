import type { SdkResponse } from '@hardware-sdk/core/HardwareSDK'
import type { DeviceCommonParams } from '@shared/types/deviceParams'

/** What the keyrings call of the hardware SDK. It tells failures in its answer, and doesn't throw them. */
export type {
  ChainCalls as HardwareSdk,
  SdkResponse as HardwareSdkResponse,
} from '@hardware-sdk/core/HardwareSDK'

export type HardwareSdkMethod<Params, Payload> = (
  connectId: string,
  deviceId: string,
  params: DeviceCommonParams & Params,
) => Promise<SdkResponse<Payload>>
