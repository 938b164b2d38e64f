import { useEffect } from 'react'
import { useVudadPersistAtom } from '@background/states/atoms'
import { useReturnToIntroduction } from '@kit/hooks/useReferFriends'

/** For pages that need the login. It may end while they are open. */
export function useRedirectWhenNotLoggedIn(): void {
  const [{ isLoggedIn, isLoggedInOnServer }] = useVudadPersistAtom()
  const returnToIntroduction = useReturnToIntroduction()
  useEffect(() => {
    if (!isLoggedIn || !isLoggedInOnServer) void returnToIntroduction()
  }, [isLoggedIn, isLoggedInOnServer, returnToIntroduction])
}
