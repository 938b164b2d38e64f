import { rootNavigationRef } from '@components/index'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { earnMainnetNetworkIds } from '@shared/earn/earnMainnetNetworkIds'
import { networkHelpers } from '@shared/networks/networkHelpers'
import {
  EModalRoutes,
  EModalStakingRoutes,
  ETabDiscoveryRoutes,
  ETabEarnRoutes,
  ETabRoutes,
  type TabEarnParamList,
} from '@shared/routes'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EarnProductQuery } from '@shared/types/earn'

/** The way from one earn page to the next, on whichever tab's stack they stand. */
export const EarnNavigation = {
  pushToEarnProtocols: (
    navigation: AppNavigation,
    params: TabEarnParamList[ETabEarnRoutes.EarnProtocols],
  ): void => navigation.push(ETabEarnRoutes.EarnProtocols, params),

  pushToEarnProtocolDetails: async (
    navigation: AppNavigation,
    { networkId, symbol, provider, vault }: EarnProductQuery,
  ): Promise<void> =>
    navigation.push(ETabEarnRoutes.EarnProtocolDetails, { networkId, symbol, provider, vault }),

  /** On phones the home is a part of the browser's tab. */
  popToEarnHome: (navigation: AppNavigation): void => {
    const [main] = rootNavigationRef.getRootState()?.routes ?? []
    const tab = main?.state?.routes[main.state.index ?? 0]?.name
    if (tab === ETabRoutes.Discovery) {
      const params = { defaultTab: ETranslations.global_earn }
      navigation.navigate(ETabDiscoveryRoutes.TabDiscovery, params, { pop: true })
    } else navigation.navigate(ETabEarnRoutes.EarnHome, undefined, { pop: true })
  },

  /** From outside of the earn pages: Back leads to where the user was. */
  pushDetailPageFromDeeplink: (
    navigation: AppNavigation,
    { networkId, symbol, provider, vault }: EarnProductQuery,
  ): void =>
    navigation.pushModal(EModalRoutes.StakingModal, {
      screen: EModalStakingRoutes.ProtocolDetailsV2,
      params: { networkId, symbol, provider, vault },
    }),
}

const fold = (name: string) => name.replaceAll(/[\s_-]/g, '').toLowerCase()

export const EarnNetworkUtils = {
  /** By the name that a shared link has. Empty where it means no network that earns. */
  getNetworkIdByName: (name: string): string => {
    const wanted = fold(name)
    const isMeant = (networkId: string) => {
      const network = networkHelpers.getLocalNetworkInfo(networkId)
      return network && [network.shortcode, network.name].some((own) => fold(own) === wanted)
    }
    return earnMainnetNetworkIds.find(isMeant) ?? ''
  },
}
