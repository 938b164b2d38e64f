import type { ENetworkStatus } from '@shared/enums/networkStatus'

export type NetworkFeeMeta = {
  /** Digits between the fee unit shown to the user and the chain's smallest unit. */
  decimals: number
  symbol: string
  isEIP1559FeeEnabled?: boolean
  /** Changes nothing: `readL1Fee` asks every network. */
  isWithL1BaseFee?: boolean
  /** How much more than the fee a send of the whole balance leaves in the account. */
  maxSendFeeUpRatio?: number
}

/** One network. Preset, server and custom networks all have this form. */
export type ServerNetwork = {
  /** The implementation and the chain id joined by "--", as in "evm--1". */
  id: string
  impl: string
  chainId: string
  code: string
  shortcode: string
  shortname: string
  name: string
  symbol: string
  decimals: number
  logoURI: string
  feeMeta: NetworkFeeMeta
  status: ENetworkStatus
  isTestnet: boolean
  defaultEnabled: boolean
  /** False on networks that the wallet server doesn't index. */
  backendIndex?: boolean
  explorerURL?: string
  isCustomNetwork?: boolean
  isAllNetworks?: boolean
  /** Milliseconds; set when the user edits a custom network. */
  updatedAt?: number
}
