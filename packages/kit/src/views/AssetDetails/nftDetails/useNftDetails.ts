/*
 * Loads one NFT for one account and folds a thrown error and an answer without an NFT into the
 * same hasFailed flag, so the caller has nothing to catch. The load runs again when an id changes,
 * on focus, on reconnect and when a transaction in the history changes status.
 */
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { loadOwnedNft } from '@kit/utils/loadOwnedNft'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { NftDetails } from '@shared/types/nftDetails'

/** What an NFT is, and how many of it the account can send now. */
export function useNftDetails({
  accountId,
  networkId,
  collectionAddress,
  itemId,
}: {
  accountId: string
  networkId: string
  collectionAddress: string
  itemId: string
}): { nft?: NftDetails; waiting?: string; hasFailed: boolean; reload: () => Promise<void> } {
  const { result, run } = usePromiseResult(
    async () => {
      try {
        const owned = await loadOwnedNft({ accountId, networkId, nft: { collectionAddress, itemId } })
        // An answer that arrives without an NFT counts as a failure too, just like a throw.
        return { ...owned, hasFailed: !owned.nft }
      } catch {
        return { hasFailed: true }
      }
    },
    [accountId, networkId, collectionAddress, itemId],
    { initResult: { hasFailed: false }, revalidateOnFocus: true, revalidateOnReconnect: true },
  )
  const reload = () => run({ alwaysSetState: true })
  useAppEvent(EAppEventBusNames.HistoryTxStatusChanged, reload)
  return { ...result, reload }
}
