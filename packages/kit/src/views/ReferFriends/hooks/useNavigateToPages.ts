/*
 * Gives hooks whose callbacks open pages of the refer-friends modal. Pages that need no parameters
 * go through `useOpenPage`, while the two that take arguments have hooks of their own. A callback
 * stays the same between renders as long as the navigation object does.
 */
import { useCallback } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import type { EExportTab } from '@shared/enums/exportInvites'
import { EModalReferFriendsRoutes, EModalRoutes, type ModalReferFriendsParamList } from '@shared/routes'

type EditAddressParams = ModalReferFriendsParamList[EModalReferFriendsRoutes.EditAddress]
/**
 * Collects the pages whose parameters may be undefined: a page with required ones maps to `never`,
 * which drops out of the union. Passing such a page to `useOpenPage` therefore fails to compile
 * instead of opening it without its parameters.
 */
type PlainPage = {
  [Page in keyof ModalReferFriendsParamList]: undefined extends ModalReferFriendsParamList[Page]
    ? Page
    : never
}[keyof ModalReferFriendsParamList]

function useOpenPage(screen: PlainPage) {
  const navigation = useAppNavigation()
  return useCallback(
    () => navigation.pushModal(EModalRoutes.ReferFriendsModal, { screen }),
    [navigation, screen],
  )
}

export const useNavigateToRewardHistory = () =>
  useOpenPage(EModalReferFriendsRoutes.RewardDistributionHistory)
export const useNavigateToReferralLevel = () => useOpenPage(EModalReferFriendsRoutes.ReferralLevel)
export const useNavigateToHardwareSalesReward = () =>
  useOpenPage(EModalReferFriendsRoutes.HardwareSalesReward)
export const useNavigateToYourReferred = () => useOpenPage(EModalReferFriendsRoutes.YourReferred)

export function useNavigateToEditAddress() {
  const navigation = useAppNavigation()
  return useCallback(
    (params: EditAddressParams) =>
      navigation.pushModal(EModalRoutes.ReferFriendsModal, {
        screen: EModalReferFriendsRoutes.EditAddress,
        params,
      }),
    [navigation],
  )
}

export function useNavigateToEarnReward() {
  const navigation = useAppNavigation()
  // `tab` may be left out and then reaches the page as undefined.
  return useCallback(
    (title: string, tab?: EExportTab) =>
      navigation.pushModal(EModalRoutes.ReferFriendsModal, {
        screen: EModalReferFriendsRoutes.EarnReward,
        params: { title, tab },
      }),
    [navigation],
  )
}
