import { useHomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useOpenToken } from '@kit/hooks/useOpenToken'
import { useWebSiteHandler } from '@kit/hooks/useWebSiteHandler'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { useUniversalSearchActions } from '@kit/states/jotai/contexts/universalSearch'
import { buildSearchItem, isTypedText } from '@kit/utils/browser/searchItems'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { EModalRoutes, ETabHomeRoutes, ETabRoutes } from '@shared/routes'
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

const nobody = { accountId: '', networkId: '', walletId: '' }

/** What a press on a result does, and that it is remembered. */
export function useOpenResult({ text, openMarketToken, openMarketCoin }: MarketTargets & { text: string }) {
  const navigation = useAppNavigation()
  const accountActions = useAccountSelectorActions()
  const recentActions = useUniversalSearchActions()
  const openAsset = useOpenToken(useHomeAccount() ?? nobody)
  const openSite = useWebSiteHandler()

  const switchAccount = ({ account, indexedAccount, accountInfo, network }: FoundAddress) => {
    const isOther = accountHelpers.isOthersAccount({ accountId: accountInfo?.accountId })
    navigation.switchTab(ETabRoutes.Home)
    return tryWithToast(() =>
      accountActions.current.confirmAccountSelect({
        num: 0,
        ...(isOther ? { othersWalletAccount: account } : { indexedAccount }),
        forceSelectToNetworkId: network?.id,
      }),
    )
  }
  const openAddress = async (found: FoundAddress): Promise<boolean> => {
    if (found.accountInfo) return switchAccount(found)
    const { addressInfo, network } = found
    if (!addressInfo || !network) return false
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
        openSite({ dApp: isTypedText(item.payload) ? buildSearchItem(text) : item.payload })
        return true
    }
  }
  return async (item: UniversalSearchItem): Promise<void> => {
    const recent = (await open(item)) && describeRecentSearch(item)
    if (recent) await recentActions.current.addIntoRecentSearchList(recent)
  }
}
