import { useEffect, useState } from 'react'
import { useListenTabFocusState } from '@kit/hooks/useListenTabFocusState'
import { LazyLoad, type LoadFailureProps } from '@shared/lazyLoad/LazyLoad'
import { ETabRoutes } from '@shared/routes'
import type { OpenSitesProps } from './OpenSites'

const retryMs = 3000

/** All else of the app works without the sites, so they must not take it down. */
function TryAgain({ onRetry }: LoadFailureProps) {
  useEffect(() => {
    const timer = setTimeout(onRetry, retryMs)
    return () => clearTimeout(timer)
  }, [onRetry])
  return null
}

export const OpenSites = LazyLoad<OpenSitesProps>(() => import('./OpenSites'), { Failure: TryAgain })

const browserTabs = [ETabRoutes.Discovery, ETabRoutes.MultiTabBrowser]

/**
 * The sites lie over the tabs' pages and not in one of them: two tabs show them, and a frame that is moved from one page
 * to another loads anew. Nothing of this is loaded before the browser is opened.
 */
export function SiteLayer({ onCover }: Pick<OpenSitesProps, 'onCover'>) {
  const [isInBrowser, setIsInBrowser] = useState(false)
  const [wasOpened, setWasOpened] = useState(false)
  if (isInBrowser && !wasOpened) setWasOpened(true)
  useListenTabFocusState(browserTabs, setIsInBrowser)
  return wasOpened && <OpenSites isInBrowser={isInBrowser} onCover={onCover} />
}
