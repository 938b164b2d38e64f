import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { NftDetails } from '@shared/types/nftDetails'

/** What an NFT is, and how many of it the account has now. */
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
}): { nft?: NftDetails; hasFailed: boolean; reload: () => Promise<void> } {
  const { result, run } = usePromiseResult(
    async () => {
      try {
        const nfts = [{ collectionAddress, itemId }]
        const [nft] = await backgroundApiProxy.serviceNFT.fetchNFTDetails({ accountId, networkId, nfts })
        return { nft, hasFailed: !nft }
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
