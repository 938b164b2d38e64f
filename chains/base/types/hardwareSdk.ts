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

type BtcDeviceInput = {
  prev_index: number
  prev_hash: string
  amount: string
  address_n: number[]
  script_type: string
}

/** A text, a recipient, or change, which the device recognises by its path and doesn't show. */
type BtcDeviceOutput = { script_type: string; amount: string } & (
  | { op_return_data: string }
  | { address: string }
  | { address_n: number[] }
)

/** A transaction whose output is spent. By it, the device checks what the coin is worth. */
export type BtcDeviceReferenceTx = {
  hash: string
  version: number
  inputs: { prev_hash: string; prev_index: number; script_sig: string; sequence: number }[]
  bin_outputs: { amount: string; script_pubkey: string }[]
  lock_time: number
}

export type BtcDeviceTransaction = {
  coin: string
  inputs: BtcDeviceInput[]
  outputs: BtcDeviceOutput[]
  refTxs: BtcDeviceReferenceTx[]
}

/** What the keyrings call of the hardware SDK. A chain adds its methods here. */
export interface HardwareSdk {
  /** In the order of the bundle. One address may fail alone. */
  allNetworkGetAddress: HardwareSdkMethod<{ bundle: HwAllNetworkAddressRequest[] }, HwAllNetworkAddress[]>
  btcGetAddress: HardwareSdkMethod<
    { bundle: { path: string; coin: string; showOnKelvra?: boolean }[] },
    { path?: string; address?: string }[]
  >
  btcSignTransaction: HardwareSdkMethod<BtcDeviceTransaction, { serializedTx: string }>
  btcSignPsbt: HardwareSdkMethod<{ psbt: string; coin: string }, { psbt: string }>
  btcSignMessage: HardwareSdkMethod<
    { path: string; coin: string; messageHex: string; dAppSignType?: string; noScriptType?: boolean },
    { address: string; signature: string }
  >
  /** Signs a service's challenge with a key that no other service sees. */
  lnurlAuth: HardwareSdkMethod<{ domain: string; k1: string }, { signature?: string; publickey?: string }>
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
  solGetAddress: HardwareSdkMethod<
    { bundle: { path: string; showOnKelvra?: boolean }[] },
    { path: string; address: string }[]
  >
  /** All texts are hex. */
  solSignTransaction: HardwareSdkMethod<{ path: string; rawTx: string }, { path: string; signature: string }>
  solSignMessage: HardwareSdkMethod<{ path: string; messageHex: string }, { signature: string; pub: string }>
  solSignOffchainMessage: HardwareSdkMethod<
    {
      path: string
      messageHex: string
      messageVersion?: number
      messageFormat?: number
      applicationDomainHex?: string
    },
    { signature: string; pub: string }
  >
}
