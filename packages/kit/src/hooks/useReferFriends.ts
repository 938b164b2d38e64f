import {
  CommonActions,
  NavigationContext,
  NavigationRouteContext,
  StackActions,
  type NavigationAction,
  type NavigationState,
} from '@react-navigation/native'
import { use, useCallback, useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { rootNavigationRef, useIsModalPage } from '@components/index'
import { EModalReferFriendsRoutes, EModalRoutes, ERootRoutes, ETabReferFriendsRoutes } from '@shared/routes'
import { useAppNavigation } from './useAppNavigation'
import { useLoginKelvraId } from './useLoginKelvraId'

const { InviteReward, ReferAFriend } = EModalReferFriendsRoutes
const { TabInviteReward, TabReferAFriend } = ETabReferFriendsRoutes

const isMember = () => backgroundApiProxy.serviceVudad.isLoggedIn()

/** Members see their rewards, others what the programme is. */
const choosePage = async () => ((await isMember()) ? InviteReward : ReferAFriend)

/** Acts on the stack that the page stands in, also when others lie over it. */
function useOwnStack() {
  const page = use(NavigationContext)
  const key = use(NavigationRouteContext)?.key
  const { isClosed } = useAppNavigation()
  return useCallback(
    (createAction: (stack: NavigationState) => NavigationAction) => {
      if (!page || isClosed()) return
      const stack = page.getState()
      page.dispatch({ ...createAction(stack), source: key, target: stack.key })
    },
    [page, key, isClosed],
  )
}

/** Puts the programme's page in the place of this one. */
export function useReplaceToReferFriends() {
  const act = useOwnStack()
  const isModalPage = useIsModalPage()
  return useCallback(async () => {
    const [rewards, introduction] = isModalPage
      ? [InviteReward, ReferAFriend]
      : [TabInviteReward, TabReferAFriend]
    const name = (await isMember()) ? rewards : introduction
    act(() => StackActions.replace(name))
  }, [act, isModalPage])
}

/** For a login that has ended. Of all pages of the stack, which ask for it at once, the introduction is left. */
export function useReturnToIntroduction() {
  const act = useOwnStack()
  const isModalPage = useIsModalPage()
  return useCallback(async () => {
    const name = isModalPage ? ReferAFriend : TabReferAFriend
    if (await isMember()) return
    // As the same stack, or the browser's way back would lead to the pages that are gone.
    act((stack) => CommonActions.reset({ ...stack, index: 0, routes: [{ name }] }))
  }, [act, isModalPage])
}

/** The programme's page, from anywhere. */
export async function openReferFriends(): Promise<void> {
  const screen = await choosePage()
  if (!rootNavigationRef.isReady()) return
  const target = { screen: EModalRoutes.ReferFriendsModal, params: { screen } }
  rootNavigationRef.dispatch(CommonActions.navigate(ERootRoutes.Modal, target))
}

export const useToReferFriendsModalByRootNavigation = () => openReferFriends

export function useReferFriends() {
  const { loginKelvraId } = useLoginKelvraId()
  return useMemo(
    () => ({
      /** The introduction moves on by itself once the user is logged in. */
      toInviteRewardPage: async () => {
        if (await isMember()) await openReferFriends()
        else await loginKelvraId()
      },
      shareReferRewards: openReferFriends,
    }),
    [loginKelvraId],
  )
}
