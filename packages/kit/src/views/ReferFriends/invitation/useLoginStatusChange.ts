import { useEffect, useRef } from 'react'
import { useVudadPersistAtom } from '@background/states/atoms'

/** Tells when the user logs in while the page is there. */
export function useLoginStatusChange(callback: () => unknown): void {
  const [{ isLoggedIn, isLoggedInOnServer }] = useVudadPersistAtom()
  const isMember = isLoggedIn && isLoggedInOnServer
  const wasMember = useRef<boolean>(undefined)
  useEffect(() => {
    if (wasMember.current === false && isMember) callback()
    wasMember.current = isMember
  }, [isMember, callback])
}
