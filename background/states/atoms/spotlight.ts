import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

/** Guides and notices that are shown until the user has dealt with them. */
export enum ESpotlightTour {
  createAllNetworks = 'createAllNetworks',
  allNetworkAccountValue = 'allNetworkAccountValue',
  switchDappAccount = 'switchDappAccount',
  referAFriend = 'referAFriend',
  hardwareSalesRewardAlert = 'hardwareSalesRewardAlert',
  earnRewardAlert = 'earnRewardAlert',
  allNetworksInfo = 'allNetworksInfo',
  earnRewardHistory = 'earnRewardHistory',
  showDevelopmentBuildWarningDialog = 'showDevelopmentBuildWarningDialog',
}

/** How often each was seen. Alerts that have no member count under their own key, which may be missing. */
export const { target: spotlightPersistAtom, use: useSpotlightPersistAtom } = globalAtom<{
  data: Record<ESpotlightTour, number> & Partial<Record<string, number>>
}>({
  name: EAtomNames.spotlightPersistAtom,
  initialValue: {
    data: {
      createAllNetworks: 0,
      allNetworkAccountValue: 0,
      switchDappAccount: 0,
      referAFriend: 0,
      hardwareSalesRewardAlert: 0,
      earnRewardAlert: 0,
      allNetworksInfo: 0,
      earnRewardHistory: 0,
      showDevelopmentBuildWarningDialog: 0,
    },
  },
  persist: true,
})
