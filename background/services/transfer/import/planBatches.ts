/*
 * Turns the accounts to restore into batches that each cover one network, one derive type and up
 * to 20 indexes. Pairs of network and derive type are gathered in a map first, then each entry is
 * cut into chunks.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { TransferCreateNetworkParams } from '@shared/types/transferData'
import type { BatchCustomNetwork } from '../../account/batch/BatchNetworkParams'
import { findNetworkHere } from './findNetworkHere'

/** As many as are derived in one call. */
const ACCOUNTS_AT_ONCE = 20

export type AccountsBatch = BatchCustomNetwork & { indexes: number[] }

/** Network by network, as many accounts at once as can be: one by one takes several times as long. */
export async function planBatches({
  backgroundApi,
  createNetworkParams,
  defaultNetworks,
}: {
  backgroundApi: BackgroundApi
  createNetworkParams: TransferCreateNetworkParams[]
  defaultNetworks: BatchCustomNetwork[]
}): Promise<AccountsBatch[]> {
  const batches = new Map<string, BatchCustomNetwork & { indexes: Set<number> }>()
  for (const { index, customNetworks = [] } of createNetworkParams) {
    for (const { networkId: otherNetworkId, deriveType } of [...defaultNetworks, ...customNetworks]) {
      const networkId = await findNetworkHere({ backgroundApi, networkId: otherNetworkId })
      // All EVM networks share their accounts.
      const place = networkHelpers.isEvmNetwork({ networkId }) ? IMPL_EVM : networkId
      // The first network of a key stays the batch's own: evm--1 followed by another EVM network
      // gives one batch for evm--1. The set keeps an index that both networks ask for from being
      // derived twice.
      const key = JSON.stringify([place, deriveType])
      const batch = batches.get(key)
      if (batch) batch.indexes.add(index)
      else batches.set(key, { networkId, deriveType, indexes: new Set([index]) })
    }
  }
  // 45 indexes become chunks of 20, 20 and 5, which share network and derive type.
  return [...batches.values()].flatMap(({ indexes, ...network }) =>
    splitIntoChunks({ items: [...indexes], size: ACCOUNTS_AT_ONCE }).map((chunk) => ({
      ...network,
      indexes: chunk,
    })),
  )
}
