/*
 * Leads through the two parts of the introduction. The phase lives here, and the buttons change it
 * from within the content on wide windows or from a footer on narrow ones. useReferAFriendData
 * supplies the rates and moves members on.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Page, Stack, useMedia } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { ReferFriendsPage } from '../components'
import { EPhaseState } from '../invitation/EPhaseState'
import { ReferAFriendFirstPhase } from '../invitation/ReferAFriendFirstPhase'
import { ReferAFriendHowToPhase } from '../invitation/ReferAFriendHowToPhase'
import { ReferAFriendPhaseActions } from '../invitation/ReferAFriendPhaseActions'
import { useReferAFriendData } from '../invitation/useReferAFriendData'

/** The programme, for who isn't logged in. */
export default function ReferAFriend() {
  const { formatMessage } = useIntl()
  const { postConfig } = useReferAFriendData()
  const { gtMd } = useMedia()
  const [phaseState, setPhaseState] = useState<EPhaseState | undefined>(EPhaseState.next)
  // Both placements get the same state, so resizing the window keeps the user's place.
  const phase = { phaseState, setPhaseState }
  const inline = gtMd && <ReferAFriendPhaseActions {...phase} />
  // While phaseState is undefined the first part shows. Going forward, it therefore stays until
  // the second replaces it; going back, it appears at once and its buttons follow.
  return (
    <ReferFriendsPage
      isFirst
      title={formatMessage({ id: ETranslations.referral_title })}
      footer={
        !gtMd && (
          <Page.Footer>
            {/* The buttons are gone for a moment at each change. */}
            <Stack p="$5" minHeight={90}>
              <ReferAFriendPhaseActions {...phase} placement="footer" />
            </Stack>
          </Page.Footer>
        )
      }
    >
      {phaseState === EPhaseState.join ? (
        <ReferAFriendHowToPhase actions={inline} />
      ) : (
        <ReferAFriendFirstPhase postConfig={postConfig} actions={inline} />
      )}
    </ReferFriendsPage>
  )
}
