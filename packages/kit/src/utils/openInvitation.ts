import { CommonActions } from '@react-navigation/native'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { rootNavigationRef } from '@components/index'
import { whenAppUnlocked } from '@kit/provider/lock/whenAppUnlocked'
import { readInviteCode } from '@shared/links/readInviteCode'
import { EModalReferFriendsRoutes, EModalRoutes, ERootRoutes } from '@shared/routes'

const { serviceOnboarding, simpleDb } = backgroundApiProxy

const isAddingWallet = () =>
  rootNavigationRef.current?.getRootState()?.routes.some(({ name }) => name === ERootRoutes.Onboarding)

/** Greets whom a friend has invited, as soon as there is a wallet for the friend's code. */
export async function openWaitingInvitation(): Promise<void> {
  if (!(await simpleDb.referralCode.getInvitation())) return
  await whenAppUnlocked()
  const { isOnboardingDone } = await serviceOnboarding.isOnboardingDone()
  if (!isOnboardingDone || isAddingWallet() || !rootNavigationRef.isReady()) return
  const code = await simpleDb.referralCode.takeInvitation()
  if (!code) return
  const target = { screen: EModalReferFriendsRoutes.InvitedByFriend, params: { code } }
  rootNavigationRef.dispatch(
    CommonActions.navigate(ERootRoutes.Modal, { screen: EModalRoutes.ReferFriendsModal, params: target }),
  )
}

/** Also a restart keeps the code: whoever is new here has a recovery phrase to write down first. */
export async function openInvitation(code?: string): Promise<void> {
  const inviteCode = readInviteCode(code)
  if (!inviteCode) return
  await simpleDb.referralCode.setInvitation(inviteCode)
  await openWaitingInvitation()
}
