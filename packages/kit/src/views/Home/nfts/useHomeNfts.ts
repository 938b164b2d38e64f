/*
 * Keeps the NFT lists of the home account loaded while its tab is shown. A load first shows what
 * is stored locally, then fills in first pages as they arrive, and at last lays the complete lists
 * over them. Polling, focus, reconnection and app events can start loads that overlap, so each one
 * checks that it is still the newest before it writes state.
 */
import { useEffect, useMemo, useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useFocusedTab, useTabNameContext } from '@components/index'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { POLLING_INTERVAL_FOR_NFT } from '@shared/constants/polling'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { AccountNft } from '@shared/types/nftDetails'
import { fetchNfts, readKnownNfts, type NftLists } from './loadNfts'

/** The NFTs of one account. For another one its component is mounted anew, so that nothing comes late. */
export function useHomeNfts({ account }: { account: HomeAccount }): {
  /** Missing until something is known. */
  nfts?: AccountNft[]
  /** Some network didn't answer. */
  hasFailed: boolean
  /** Networks of whose NFTs nobody tells. */
  untoldNetworkIds: string[]
  reload: () => Promise<void>
} {
  const isTabFocused = useFocusedTab() === useTabNameContext()
  const [lists, setLists] = useState<NftLists>()
  const [untoldNetworkIds, setUntoldNetworkIds] = useState<string[]>([])
  const newestCall = useRef(0)
  // Kept in a ref so that the event handler can set it right before `reload`, without waiting for
  // a render.
  const isManualRefresh = useRef(false)
  const nfts = useMemo(() => lists && Object.values(lists).flat(), [lists])

  const load = async (isLate: () => boolean): Promise<boolean> => {
    if (!lists) {
      const known = await readKnownNfts(account)
      // Empty local lists are not set, because `nfts` would then count as known and the gallery
      // would look empty before any network has answered.
      if (!isLate() && Object.values(known).flat().length > 0) setLists((shown) => shown ?? known)
    }
    // On a tab that isn't focused the load ends with the local lists, and nothing is fetched.
    if (!isTabFocused || isLate()) return false
    const fresh = await fetchNfts({
      account,
      isManualRefresh: isManualRefresh.current,
      onFirstPage: (first) => {
        // What is shown wins over a first page, since it may already hold more pages. Only
        // networks without a list yet are filled in.
        if (!isLate() && Object.values(first).flat().length > 0) setLists((shown) => ({ ...first, ...shown }))
      },
    })
    if (isLate()) return false
    // Cleared only once the fetch is through and still the newest, so a manual refresh that is
    // overtaken passes its flag on to the next load.
    isManualRefresh.current = false
    // A network that doesn't answer keeps what is shown of it.
    setLists((shown) => ({ ...shown, ...fresh.lists }))
    setUntoldNetworkIds(fresh.untoldNetworkIds)
    return fresh.hasFailed
  }

  const { result: hasFailed, run } = usePromiseResult(
    () => {
      // If call 2 starts while call 1 is running, the ref holds 2, and call 1 finds 1 !== 2 and
      // leaves the state alone.
      const call = ++newestCall.current
      // Also fails where the account was just removed.
      return load(() => call !== newestCall.current).catch(() => true)
    },
    [account, isTabFocused],
    {
      initResult: false,
      pollingInterval: POLLING_INTERVAL_FOR_NFT,
      revalidateOnFocus: true,
      revalidateOnReconnect: true,
    },
  )
  useEffect(() => () => void backgroundApiProxy.serviceNFT.abortFetchAccountNFTs(), [])

  const reload = () => run({ alwaysSetState: true })
  useAppEvent(EAppEventBusNames.HistoryTxStatusChanged, reload)
  useAppEvent(EAppEventBusNames.AccountDataUpdate, () => {
    isManualRefresh.current = true
    return reload()
  })
  return { nfts, hasFailed, untoldNetworkIds, reload }
}
