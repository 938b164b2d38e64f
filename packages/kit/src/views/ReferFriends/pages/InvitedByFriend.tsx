/*
 * Greets a user who came with a friend's code, passing the code from the route to both the text
 * and the footer's button.
 */
import { useIntl } from 'react-intl'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalReferFriendsRoutes, ModalReferFriendsParamList } from '@shared/routes'
import { ReferFriendsPage } from '../components'
import {
  InvitedByFriendActions,
  InvitedByFriendContent,
  InvitedByFriendImage,
} from '../invitation/invitedByFriend'

/** For who came by a friend's link. */
export default function InvitedByFriend() {
  const title = useIntl().formatMessage({ id: ETranslations.referral_invite_code })
  // The code is read without a fallback, so this route must be opened with params.
  const { code } = useAppRoute<ModalReferFriendsParamList, EModalReferFriendsRoutes.InvitedByFriend>().params
  // The provider has to enclose the footer too, because InvitedByFriendActions reads the active
  // account from it.
  return (
    <HomeAccountSelectorProviderMirror>
      <ReferFriendsPage isFirst title={title} footer={<InvitedByFriendActions referralCode={code} />}>
        <InvitedByFriendImage />
        <InvitedByFriendContent referralCode={code} />
      </ReferFriendsPage>
    </HomeAccountSelectorProviderMirror>
  )
}
