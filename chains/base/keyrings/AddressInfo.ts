import type { CoreApiAddress } from '../core/types'
import type { HwExtraInfo } from '../types'

/** An address on its way to becoming an account. */
export type AddressInfo = CoreApiAddress & { __hwExtraInfo__?: HwExtraInfo }

/** Gives one address for each index, in the order of the indexes. */
export type BuildAddressesInfo = (params: { usedIndexes: number[] }) => Promise<AddressInfo[]>
