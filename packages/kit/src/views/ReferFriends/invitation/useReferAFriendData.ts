import { useEffect, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useReplaceToReferFriends } from '@kit/hooks/useReferFriends'
import type { ReferralPostConfig } from '@shared/types/referral'
import { useLoginStatusChange } from './useLoginStatusChange'

/** What the introduction promises. Members are led on to their rewards. */
export function useReferAFriendData() {
  const [postConfig, setPostConfig] = useState<ReferralPostConfig>()
  const replaceToReferFriends = useReplaceToReferFriends()

  useEffect(() => {
    const { serviceReferralCode, serviceVudad } = backgroundApiProxy
    const load = async () => {
      setPostConfig(await serviceReferralCode.getPostConfig())
      setPostConfig(await serviceReferralCode.fetchPostConfig())
    }
    const leadOn = async () => {
      if (await serviceVudad.isLoggedIn()) await replaceToReferFriends()
    }
    // The introduction can do without, and a later login still leads on.
    load().catch(() => undefined)
    leadOn().catch(() => undefined)
  }, [replaceToReferFriends])

  useLoginStatusChange(replaceToReferFriends)
  return { postConfig }
}
