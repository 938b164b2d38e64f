/*
 * Turns a pressed search result into an action: switching to an own account, or opening an address
 * page, a market page, a token or a site. Each way reports whether it went ahead, and only then is
 * the item described and added to the recent searches. A refused question or a failed switch
 * therefore leaves no trace in that list.
 */
import { useHomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useOpenToken } from '@kit/hooks/useOpenToken'
import { useSwitchAccount } from '@kit/hooks/useSwitchAccount'
import { useWebSiteHandler } from '@kit/hooks/useWebSiteHandler'
import { useUniversalSearchActions } from '@kit/states/jotai/contexts/universalSearch'
import { askIfAddress } from '@kit/utils/askIfAddress'
import { buildSearchItem, isTypedText } from '@kit/utils/browser/searchItems'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { EModalRoutes, ETabHomeRoutes } from '@shared/routes'
import type { MarketCoin } from '@shared/types/marketCoin'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import type { FoundAddress, UniversalSearchItem } from '@shared/types/universalSearch'
import { describeRecentSearch } from './recent/describeRecentSearch'

/** The way to the market's pages. */
export type MarketTargets = {
  openMarketToken: (token: Pick<MarketTokenDetail, 'networkId' | 'address' | 'isNative'>) => void
  /** Of one that is known by the server's own id. */
  openMarketCoin: (coin: Pick<MarketCoin, 'coingeckoId'>) => void
}

/**
 * Stands in while there is no home account, so that the token hook can still be called on each
 * render.
 */
const nobody = { accountId: '', networkId: '', walletId: '' }

type Typed = {
  text: string
  /** Its addresses aren't opened, and so neither kept nor sent, before the user says what it is. */
  mayBeKey?: boolean
}

/** What a press on a result does, and that it is remembered. */
export function useOpenResult({ text, mayBeKey, openMarketToken, openMarketCoin }: MarketTargets & Typed) {
  const navigation = useAppNavigation()
  const switchAccount = useSwitchAccount()
  const recentActions = useUniversalSearchActions()
  const openAsset = useOpenToken(useHomeAccount() ?? nobody)
  const openSite = useWebSiteHandler()

  const openAddress = async (found: FoundAddress): Promise<boolean> => {
    const { account, indexedAccount, accountInfo, addressInfo, network } = found
    // An own account is switched to, not shown as a page, and the outcome of the switch decides
    // whether the item is remembered.
    if (accountInfo) return switchAccount({ account, indexedAccount, networkId: network?.id })
    // The question comes last, so the user is asked only if there is an address to open and it may
    // be a key. A refusal gives false, and nothing is opened or stored.
    if (!addressInfo || !network || (mayBeKey && !(await askIfAddress()))) return false
    navigation.pushModal(EModalRoutes.MainModal, {
      screen: ETabHomeRoutes.TabHomeUrlAccountPage,
      params: { networkId: network.id, address: addressInfo.displayAddress },
    })
    return true
  }
  const open = async (item: UniversalSearchItem): Promise<boolean> => {
    switch (item.type) {
      case EUniversalSearchType.Address:
        return openAddress(item.payload)
      case EUniversalSearchType.V2MarketToken:
        openMarketToken(item.payload)
        return true
      case EUniversalSearchType.MarketToken:
        openMarketCoin(item.payload)
        return true
      case EUniversalSearchType.AccountAssets:
        openAsset(item.payload.token)
        return true
      case EUniversalSearchType.Dapp:
        // The item for the typed text doesn't serve as the site itself: one is built from the
        // current `text`.
        openSite({ dApp: isTypedText(item.payload) ? buildSearchItem(text) : item.payload })
        return true
    }
  }
  return async (item: UniversalSearchItem): Promise<void> => {
    // Opening comes before storing. The result is false if nothing was opened, and an item without
    // a description isn't stored either.
    const recent = (await open(item)) && describeRecentSearch(item)
    if (recent) await recentActions.current.addIntoRecentSearchList(recent)
  }
}
