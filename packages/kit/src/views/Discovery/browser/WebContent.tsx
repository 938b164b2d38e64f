import { memo, useCallback, useState } from 'react'
import { rootNavigationRef, Stack } from '@components/index'
import { WebView, type WebViewHandle, type WebViewNavigation } from '@kit/components/WebView'
import { useBrowserAction, useBrowserTabActions } from '@kit/states/jotai/contexts/discoveryBrowser'
import { isPage } from '@kit/utils/browser/isPage'
import { EValidateUrlEnum } from '@shared/links/EValidateUrlEnum'
import { ERootRoutes } from '@shared/routes'
import type { ESiteMode } from '@shared/types/webTab'
import { webviewRefs } from '@kit/utils/browser/webviewRefs'
import { BlockAccessView } from './BlockAccessView'
import { OwnTabNotice } from './OwnTabNotice'

type WebContentProps = {
  id: string
  url: string
  siteMode?: ESiteMode
  /** Missing until it is known. */
  canShow?: boolean
  isCurrent: boolean
  /** The user was warned of the site, and hasn't gone on. */
  isHeld: boolean
}

const isRefused = (state: EValidateUrlEnum) =>
  state !== EValidateUrlEnum.Valid && state !== EValidateUrlEnum.ValidDeeplink

/** A page lies over the browser. */
const checkIsCovered = () =>
  rootNavigationRef.current?.getRootState()?.routes.some(({ name }) => name !== ERootRoutes.Main)

/** The site that a tab shows. */
export const WebContent = memo(function WebContent(props: WebContentProps) {
  const { id, url, siteMode, canShow, isCurrent, isHeld } = props
  const browser = useBrowserAction()
  const tabs = useBrowserTabActions()
  const state = browser.current.validateWebviewSrc(url)
  const isBlocked = isRefused(state)
  // From then on the web view is told where to go: the tab's address also follows the page.
  const [src, setSrc] = useState(isBlocked ? '' : url)
  if (!src && !isBlocked) setSrc(url)

  const keepHandle = useCallback(
    (handle: WebViewHandle | null) => {
      if (handle) webviewRefs[id] = { innerRef: handle }
      else delete webviewRefs[id]
    },
    [id],
  )
  const follow = useCallback(
    (navigation: WebViewNavigation) => {
      // A link to the wallet or to another app would open over what is in front, or close it.
      if (navigation.url && !isPage(navigation.url) && (!isCurrent || checkIsCovered())) return
      browser.current.onNavigation({ ...navigation, id })
    },
    [browser, id, isCurrent],
  )

  const refuseWhileHeld = useCallback(async () => {
    if (isHeld) throw new Error('The user was warned of this site')
  }, [isHeld])

  return (
    <>
      {canShow && (
        // Beneath a warning it goes on, or there would be no way back. It can't be seen or reached.
        <Stack flex={1} contentVisibility={isHeld || isBlocked ? 'hidden' : undefined}>
          <WebView
            src={src}
            siteMode={siteMode}
            allowpopups
            isSeen={isCurrent && !isBlocked}
            onWebViewRef={keepHandle}
            onNavigation={follow}
            customReceiveHandler={refuseWhileHeld}
          />
        </Stack>
      )}
      {canShow === false && !isBlocked && <OwnTabNotice url={url} />}
      {isBlocked && (
        <Stack position="absolute" inset={0} bg="$bgApp">
          <BlockAccessView urlValidateState={state} onCloseTab={() => tabs.current.closeWebTab({ id })} />
        </Stack>
      )}
    </>
  )
})
