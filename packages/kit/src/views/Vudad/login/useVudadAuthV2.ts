/*
 * Joins the provider's session with the stored user. Being logged in takes both of the user's
 * flags, and `logout` overrides the provider's own, so that our server is told, too.
 */
import { useMemo } from 'react'
import { useVudadPersistAtom } from '@background/states/atoms'
import { logOut } from './logOut'
import { usePrivyUniversalV2 } from './usePrivyUniversalV2'

/** The member as the screens know them. */
export function useVudadAuthV2() {
  const [user] = useVudadPersistAtom()
  const provider = usePrivyUniversalV2()
  return useMemo(
    () => ({ ...provider, user, isLoggedIn: user.isLoggedIn && user.isLoggedInOnServer, logout: logOut }),
    [provider, user],
  )
}
