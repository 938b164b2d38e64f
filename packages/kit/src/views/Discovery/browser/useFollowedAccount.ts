import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { EAlignPrimaryAccountMode } from '@shared/enums/alignPrimaryAccountMode'
import { safeParseURL } from '@shared/links/safeParseURL'

/** A site that follows the home page hears of another account there as soon as it is seen again. */
export function useFollowedAccount(shownUrl: string | undefined): void {
  const [{ alignPrimaryAccountMode }] = useSettingsPersistAtom()
  const isFollowing = alignPrimaryAccountMode === EAlignPrimaryAccountMode.AlwaysUsePrimaryAccount
  const origin = safeParseURL(shownUrl ?? '')?.origin
  useEffect(() => {
    if (isFollowing && origin) void backgroundApiProxy.serviceDApp.notifyDAppAccountsChanged(origin)
  }, [isFollowing, origin])
}
