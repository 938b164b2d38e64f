import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty, Page, YStack } from '@components/index'
import { EmptyFailure } from '@kit/components/Empty'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { ConnectedSite } from '../list/ConnectedSite'

async function loadSites() {
  try {
    return await backgroundApiProxy.serviceDApp.getAllConnectedList()
  } catch {
    return null
  }
}

/** The sites that see an account of the user's. */
export default function ConnectionList() {
  const { formatMessage } = useIntl()
  const { result: sites, run } = usePromiseResult(loadSites, [], { revalidateOnFocus: true })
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
          <YStack role="list" gap="$3">
            {sites.map((site) => (
              <ConnectedSite key={`${site.storageType} ${site.origin}`} {...site} />
            ))}
          </YStack>
        )}
      </Page.Body>
    </Page>
  )
}
