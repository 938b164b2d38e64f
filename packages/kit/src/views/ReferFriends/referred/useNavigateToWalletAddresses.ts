/*
 * Gives a function that opens the address list of a wallet in the refer-friends modal.
 */
import { useCallback } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EModalReferFriendsRoutes, EModalRoutes, type ModalReferFriendsParamList } from '@shared/routes'

/**
 * Its type also picks the params, so route and params can't drift apart.
 */
const screen = EModalReferFriendsRoutes.YourReferredWalletAddresses

export function useNavigateToWalletAddresses() {
  const { pushModal } = useAppNavigation()
  return useCallback(
    (params: ModalReferFriendsParamList[typeof screen]) =>
      pushModal(EModalRoutes.ReferFriendsModal, { screen, params }),
    [pushModal],
  )
}
