/*
 * Works out the address that a shared position carries. After mounting, the hook looks for an
 * invite code once; until that ends it already returns the plain address, but with isReady false.
 * A failed lookup ends the wait as well, so isReady doesn't hang on success.
 */
import { useEffect, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useDevSettingsPersistAtom } from '@background/states/atoms'
import { WEB_APP_URL_DEV } from '@shared/constants/buildSettings'
import { webAppOrigin } from '@shared/links/marketLinks'

async function findInviteCode(): Promise<string | undefined> {
  const { serviceReferralCode, serviceVudad } = backgroundApiProxy
  const own = await serviceReferralCode.getMyReferralCode()
  // The summary is asked for just when there is no own code and the user is logged in; otherwise
  // the answer is what was found, possibly undefined.
  if (own || !(await serviceVudad.isLoggedIn())) return own
  return (await serviceReferralCode.getSummaryInfo()).inviteCode
}

export function buildReferralUrl({ origin, inviteCode }: { origin: string; inviteCode?: string }) {
  // An empty code counts as none and gives the plain address.
  if (inviteCode) {
    return { referralQrCodeUrl: `${origin}/r/${inviteCode}/app/perps`, referralDisplayText: inviteCode }
  }
  const url = `${origin}/perps`
  return { referralQrCodeUrl: url, referralDisplayText: url }
}

/** Where a shared position leads, with the user's invite code if there is one. */
export function useReferralUrl() {
  const [{ enabled, settings }] = useDevSettingsPersistAtom()
  // Undefined means still looking; an object without a code means the search is over and found
  // none.
  const [found, setFound] = useState<{ inviteCode?: string }>()
  useEffect(() => {
    findInviteCode()
      // The plain address does, too.
      .catch(() => undefined)
      .then((inviteCode) => setFound({ inviteCode }))
  }, [])
  const origin = enabled && settings?.enableTestEndpoint ? WEB_APP_URL_DEV : webAppOrigin
  return { ...buildReferralUrl({ origin, inviteCode: found?.inviteCode }), isReady: found !== undefined }
}
