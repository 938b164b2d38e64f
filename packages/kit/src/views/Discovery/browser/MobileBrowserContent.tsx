/*
 * Lays out one tab: its web page and, while the site is held, an opaque warning over it. The tab's
 * address goes to useSiteHold, whose result both tells WebContent that it is held and supplies
 * most of the warning's props. Tabs that aren't current stay mounted, but hidden and inert.
 */
import { Stack } from '@components/index'
import { useBrowserTabActions, useWebTabDataById } from '@kit/states/jotai/contexts/discoveryBrowser'
import { SiteRiskWarning } from './SiteRiskWarning'
import { useSiteHold } from './useSiteHold'
import { WebContent } from './WebContent'

type MobileBrowserContentProps = { id: string; isCurrent: boolean; canShow?: boolean }

/** What belongs to one tab. It stays while the tab does, so that coming back to it loads nothing. */
export function MobileBrowserContent({ id, isCurrent, canShow }: MobileBrowserContentProps) {
  const actions = useBrowserTabActions()
  const { tab } = useWebTabDataById(id)
  const address = tab?.displayUrl || tab?.url || ''
  const hold = useSiteHold(address)
  // Comes after the hooks, which must run in the same order at each render, also once the tab is
  // gone; that is why the address falls back to an empty string.
  if (!tab) return null

  return (
    <Stack
      position="absolute"
      inset={0}
      inert={!isCurrent}
      contentVisibility={isCurrent ? undefined : 'hidden'}
      testID={`browser-tab-${id}`}
    >
      <WebContent
        id={id}
        url={address}
        siteMode={tab.siteMode}
        canShow={canShow}
        isCurrent={isCurrent}
        isHeld={Boolean(hold)}
      />
      {hold && (
        <Stack position="absolute" inset={0} bg="$bgApp">
          <SiteRiskWarning {...hold} onCloseTab={() => actions.current.closeWebTab({ id })} />
        </Stack>
      )}
    </Stack>
  )
}
