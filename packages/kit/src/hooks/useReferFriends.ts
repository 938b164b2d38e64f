import { CommonActions } from '@react-navigation/native'
import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { rootNavigationRef } from '@components/index'
import {
  EModalReferFriendsRoutes,
  EModalRoutes,
  ERootRoutes,
  type ModalReferFriendsParamList,
} from '@shared/routes'
import { useAppNavigation } from './useAppNavigation'

const { InviteReward, ReferAFriend } = EModalReferFriendsRoutes

/** Members see their rewards, others what the programme is. */
const choosePage = async () =>
  (await backgroundApiProxy.serviceVudad.isLoggedIn()) ? InviteReward : ReferAFriend

/** Puts the programme's page in the place of this one. */
export function useReplaceToReferFriends() {
  const navigation = useAppNavigation<ModalReferFriendsParamList>()
  return useCallback(async () => navigation.replace(await choosePage()), [navigation])
}

async function openReferFriends(): Promise<void> {
  const screen = await choosePage()
  if (!rootNavigationRef.isReady()) return
  const target = { screen: EModalRoutes.ReferFriendsModal, params: { screen } }
  rootNavigationRef.dispatch(CommonActions.navigate(ERootRoutes.Modal, target))
}

/** Opens the programme's page from anywhere. */
export const useToReferFriendsModalByRootNavigation = () => openReferFriends
