import type { Question } from '../firmware/DeviceSide'
import type { DeviceKey } from './createDeviceKeys'

/** What one account of a chain is to sign. */
export type Order = {
  /** Hex. */
  signData: string
  dataType: number
  /** The chain's implementation. */
  chain: string
  /** EVM networks only. */
  chainId?: number
  address: string
  path: string
  key: DeviceKey
}

/** Nothing is signed before the owner has seen the question and agreed. */
export type ReadOrder = {
  question: Question
  /** Gives hex. */
  sign: () => string
}

export type SignerChain = {
  /** What a wallet needs for the first accounts. */
  firstKeys: readonly { path: string; note?: string }[]
  getAddress: (params: { key: DeviceKey; path: string; chain: string }) => string
  /** As people know it, if that is another text. */
  formatAddress?: (address: string) => string
  read: (order: Order) => ReadOrder
}
