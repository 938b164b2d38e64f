import { useEffect, useRef, useState } from 'react'
import { rootNavigationRef } from '@components/index'
import { useListenTabFocusState } from '@kit/hooks/useListenTabFocusState'
import { ETabRoutes } from '@shared/routes'
import { discoveryPath } from '../pages'

/** The browser's first page in the other of its two tabs. */
function isSamePageBefore(): boolean {
  if (!('navigation' in window)) return false
  const { index = 0 } = window.navigation.currentEntry ?? {}
  const { url } = window.navigation.entries()[index - 1] ?? {}
  return Boolean(url && new URL(url).pathname === discoveryPath)
}

/** A site that is on its way comes sooner. */
const openingMs = 1000

/** Without a site, both of the browser's tabs show its first page, and Back would seem to do nothing. */
export function useOneWayBack(hasSite: boolean): void {
  const [isAmongSites, setIsAmongSites] = useState(false)
  const hadSite = useRef(false)
  useListenTabFocusState(ETabRoutes.MultiTabBrowser, (isFocused, isCovered) =>
    setIsAmongSites(isFocused && !isCovered),
  )
  useEffect(() => {
    const delayMs = hadSite.current ? 0 : openingMs
    hadSite.current = hasSite
    if (hasSite || !isAmongSites) return undefined
    const timer = setTimeout(() => isSamePageBefore() && rootNavigationRef.goBack(), delayMs)
    return () => clearTimeout(timer)
  }, [hasSite, isAmongSites])
}
