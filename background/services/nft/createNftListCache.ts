import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { debounceWrite } from '@shared/helpers/debounceWrite'
import type { ServerNft } from '@shared/types/nftDetails'
import type { ApiAccount } from '../account/queries/ApiAccount'

type Lists = Record<string, ServerNft[]>

type NftListCache = { add: (params: { account: ApiAccount; nfts: ServerNft[] }) => void }

/** Collects accounts' lists as they arrive, and writes them together once it has been quiet for a while. */
export function createNftListCache({
  write,
  quietMs,
}: {
  /** Must not fail. */
  write: (lists: Lists) => Promise<void>
  quietMs: number
}): NftListCache {
  let lists: Lists = {}
  const flush = debounceWrite(() => {
    const collected = lists
    lists = {}
    void write(collected)
  }, quietMs)
  return {
    add: ({ account, nfts }) => {
      lists[buildAccountLocalAssetsKey(account)] = nfts
      flush()
    },
  }
}
