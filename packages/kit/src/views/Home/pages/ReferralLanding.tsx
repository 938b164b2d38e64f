import { useEffect } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { openInvitation } from '@kit/utils/openInvitation'
import type { ETabHomeRoutes, TabHomeParamList } from '@shared/routes'

/** Where a friend's link leads: to the home page, with the invitation over it. */
export default function ReferralLanding() {
  const navigation = useAppNavigation<TabHomeParamList>()
  const { code } = useAppRoute<TabHomeParamList, ETabHomeRoutes.TabHomeReferralLandingCodeOnly>().params
  useEffect(() => {
    navigation.popStack()
    void openInvitation(code)
  }, [navigation, code])
  return null
}
