/*
 * Draws the buttons that move through the introduction and, at its end, lead to the rewards page.
 * The phase belongs to the parent: a press reports the new one through setPhaseState, and the
 * buttons follow from what comes back as phaseState.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ESpotlightTour } from '@background/states/atoms'
import { Button, XStack } from '@components/index'
import { useReferFriends } from '@kit/hooks/useReferFriends'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EPhaseState } from './EPhaseState'

type ReferAFriendPhaseActionsProps = {
  /** Missing for a moment at each change, so that one press can't go on twice. */
  phaseState: EPhaseState | undefined
  setPhaseState: (phaseState: EPhaseState | undefined) => void
  placement?: 'inline' | 'footer'
}

export function ReferAFriendPhaseActions({
  phaseState,
  setPhaseState,
  placement = 'inline',
}: ReferAFriendPhaseActionsProps) {
  const { formatMessage } = useIntl()
  const { toInviteRewardPage } = useReferFriends()
  const size = placement === 'footer' ? 'large' : undefined

  // Going from next to join passes through next, undefined, join: the buttons vanish at once and
  // the new ones come 50 ms later.
  const change = async (next: EPhaseState) => {
    setPhaseState(undefined)
    await wait(50)
    setPhaseState(next)
  }
  // The order matters: the tour call must finish, and a further 200 ms pass, before the page
  // changes.
  const join = async () => {
    await backgroundApiProxy.serviceSpotlight.firstVisitTour(ESpotlightTour.referAFriend)
    await wait(200)
    await toInviteRewardPage()
  }

  if (phaseState === EPhaseState.next) {
    return (
      <Button variant="primary" size={size} width="100%" onPress={() => void change(EPhaseState.join)}>
        {formatMessage({ id: ETranslations.global_next })}
      </Button>
    )
  }
  // This covers the undefined moment within a change, when there must be nothing to press.
  if (phaseState !== EPhaseState.join) return null
  return (
    <XStack gap="$3">
      <Button size={size} flex={1} onPress={() => void change(EPhaseState.next)}>
        {formatMessage({ id: ETranslations.perp_term_previous })}
      </Button>
      <Button variant="primary" size={size} flex={1} onPress={() => void join().catch(() => undefined)}>
        {formatMessage({ id: ETranslations.global_join })}
      </Button>
    </XStack>
  )
}
