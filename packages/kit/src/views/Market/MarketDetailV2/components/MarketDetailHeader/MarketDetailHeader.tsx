import { NavBackButton, useIsModalPage, useMedia, XStack } from '@components/index'
import { AccountSelectorTriggerHome } from '@kit/components/AccountSelector'
import { HeaderLeftCloseButton } from '@kit/components/HeaderLeftCloseButton/HeaderLeftCloseButton'
import { TabPageHeader } from '@kit/components/TabPageHeader'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { buildMarketFullUrlV2 } from '@shared/links/marketLinks'
import { EWatchlistFrom } from '@shared/logger/scopes/dexEnums'
import { ETabRoutes } from '@shared/routes'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { MarketStar } from '../../../components/MarketStar'
import { ShareButton } from '../../../components/ShareButton'
import { useTokenDetail } from '../../hooks'
import { useMarketDetailBackNavigation } from '../../hooks/useMarketDetailBackNavigation'
import type { TokenPlace } from '../../TokenPage'
import { TokenIdentity } from '../TokenDetailHeader/TokenDetailHeader'
import { TabPageHeaderContainer } from './TabPageHeaderContainer'

/** Which token the page is about, to be followed and shared. */
function TokenRow({ networkId, tokenAddress, isNative }: TokenPlace) {
  const { tokenDetail } = useTokenDetail()
  return (
    <>
      <TokenIdentity />
      <XStack gap="$5">
        <MarketStar
          token={{ chainId: networkId, contractAddress: tokenAddress, isNative }}
          symbol={cleanTokenSymbol(tokenDetail?.symbol ?? '')}
          from={EWatchlistFrom.Detail}
          size="medium"
          m="$-2"
        />
        <ShareButton link={buildMarketFullUrlV2({ networkId, address: tokenAddress, isNative })} />
      </XStack>
    </>
  )
}

/** The way back and the token. A wide page also has room for the account that trades. */
export function MarketDetailHeader(place: TokenPlace) {
  const { gtMd } = useMedia()
  const isModalPage = useIsModalPage()
  const { handleBackPress } = useMarketDetailBackNavigation()
  const back = <NavBackButton onPress={handleBackPress} />
  if (!gtMd || isModalPage) {
    return (
      <TabPageHeaderContainer>
        {isModalPage ? <HeaderLeftCloseButton /> : back}
        <TokenRow {...place} />
      </TabPageHeaderContainer>
    )
  }
  return (
    <>
      <TabPageHeader
        sceneName={EAccountSelectorSceneName.home}
        tabRoute={ETabRoutes.Market}
        customHeaderLeftItems={
          <>
            {back}
            <AccountSelectorTriggerHome num={0} />
          </>
        }
        customHeaderRightItems={null}
      />
      <XStack alignItems="center" gap="$3" px="$5" py="$3">
        <TokenRow {...place} />
      </XStack>
    </>
  )
}
