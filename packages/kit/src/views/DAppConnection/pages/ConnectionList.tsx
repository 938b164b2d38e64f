/*
 * Shows the sites that are connected, or a notice when there are none, or a retry when loading
 * fails. The list is loaded again when the page regains focus and on DAppConnectUpdate, which is
 * how a row leaves after its site is disconnected elsewhere. The loader keeps its own record of
 * places, so a reload changes what the rows say but not their order.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ConnectedSiteItem } from '@background/services/dapp/connections/getAllConnectedList'
import { Empty, MovingRows, Page, YStack } from '@components/index'
import { EmptyFailure } from '@kit/components/Empty'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { ConnectedSite } from '../list/ConnectedSite'

/**
 * Serves as the key in the loader's map, in MovingRows and in React, so the three agree on which
 * row is which.
 */
const keyOf = ({ storageType, origin }: ConnectedSiteItem) => `${storageType} ${origin}`

/**
 * Whatever a site changes of its connection makes it the newest. The rows stay in their places all the same: two sites
 * taking turns would keep the user from disconnecting them.
 */
function createSiteLoader() {
  // A new site gets the map's size as its place, a known one keeps its number. Loading [b, a]
  // gives b 0 and a 1; a later [c, a, b] gives c 2 and is shown as b, a, c. Places aren't removed,
  // so numbers don't repeat.
  const places = new Map<string, number>()
  const placeOf = (site: ConnectedSiteItem) => places.get(keyOf(site)) ?? places.size
  return async () => {
    try {
      const sites = await backgroundApiProxy.serviceDApp.getAllConnectedList()
      for (const site of sites) places.set(keyOf(site), placeOf(site))
      return sites.toSorted((a, b) => placeOf(a) - placeOf(b))
    } catch {
      // Null stands for a failure, which the page must tell from an empty list.
      return null
    }
  }
}

/** The sites that see an account of the user's. */
export default function ConnectionList() {
  const { formatMessage } = useIntl()
  // useState calls createSiteLoader once and keeps the loader it returns. A new loader on each
  // render would forget the places and, as a dependency, start another load.
  const [loadSites] = useState(createSiteLoader)
  const { result: sites, run } = usePromiseResult(loadSites, [loadSites], { revalidateOnFocus: true })
  useAppEvent(EAppEventBusNames.DAppConnectUpdate, () => run())
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.dapp_connected_sites })} />
      <Page.Body px="$5" pb="$5">
        {sites === null && <EmptyFailure onRetry={() => run()} />}
        {sites?.length === 0 && (
          <Empty
            icon="LinkOutline"
            title={formatMessage({ id: ETranslations.dapp_connected_sites_none })}
            description={formatMessage({ id: ETranslations.dapp_connected_sites_none_desc })}
          />
        )}
        {sites && sites.length > 0 && (
          <MovingRows keys={sites.map(keyOf)}>
            <YStack role="list" gap="$3">
              {sites.map((site) => (
                <ConnectedSite key={keyOf(site)} {...site} />
              ))}
            </YStack>
          </MovingRows>
        )}
      </Page.Body>
    </Page>
  )
}
