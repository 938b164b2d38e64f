import { useEffect } from 'react'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { useBrowserTabActions } from '@kit/states/jotai/contexts/discoveryBrowser'
import { platform } from '@platform/index'
import type { WebTab } from '@shared/types/webTab'
import { getWebviewWrapperRef } from '@kit/utils/browser/webviewRefs'

/** The phone's Back leads through what the user has seen in the tab, then to the browser's first page. */
export function useBackThroughSite(tab?: WebTab): void {
  const actions = useBrowserTabActions()
  const isInFront = useRouteIsFocused()
  const { id, canGoBack } = tab ?? {}
  useEffect(() => {
    if (!id || !isInFront) return undefined
    return platform.backKey.subscribe(({ isEscape }) => {
      if (isEscape) return false
      const site = canGoBack && getWebviewWrapperRef(id)?.innerRef
      if (site) site.goBack()
      else actions.current.setDisplayHomePage(true)
      return true
    })
  }, [id, canGoBack, isInFront, actions])
}
