/*
 * Shows the record of connected sites as cards, one for each site, with the addresses it was
 * given. Records come from the signature service through useGetSignatureSections, which supplies
 * the query; SignatureList draws them and the empty states. The cards have no onPress and so are
 * not buttons.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { SizableText, XStack } from '@components/index'
import { DiscoveryIcon } from '@kit/components/DiscoveryIcon/DiscoveryIcon'
import { formatHiddenHttpsUrl } from '@kit/utils/browser/webSiteUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ConnectedSite } from '@shared/types/signatureRecords'
import { RecordCard } from './RecordCard'
import { SignatureList } from './SignatureList'
import { useGetSignatureSections } from './useGetSignatureSections'

function ConnectedSiteItem({ record }: { record: ConnectedSite }) {
  const { url, logo, createdAt, networkIds, addresses, networks } = record
  const { formatMessage } = useIntl()
  // The addresses and networkIds belong together by position: the second address goes with the
  // second id. The networks are matched by id, so their order does not matter.
  const accounts = addresses.map((address, index) => {
    // With two addresses and one id, the second gets an empty id; RecordCard accepts an account
    // whose network is not found.
    const networkId = networkIds[index] ?? ''
    return { address, networkId, network: networks.find(({ id }) => id === networkId) }
  })
  return (
    <RecordCard
      title={formatMessage({ id: ETranslations.global_connected })}
      createdAt={createdAt}
      accounts={accounts}
    >
      <XStack alignItems="center" gap="$2">
        <DiscoveryIcon uri={logo} size="$6" borderRadius="$1" />
        <SizableText size="$bodyMdMedium" flex={1}>
          {formatHiddenHttpsUrl(url).hiddenHttpsUrl}
        </SizableText>
      </XStack>
    </RecordCard>
  )
}

/**
 * Kept outside the component so that the list gets the same function at each render.
 */
const renderItem = ({ item }: { item: ConnectedSite }) => <ConnectedSiteItem record={item} />

/** The sites that were given an address, also those that have none any more. */
export function ConnectedSites() {
  const list = useGetSignatureSections((query) =>
    backgroundApiProxy.serviceSignature.getConnectedSites(query),
  )
  return (
    <SignatureList
      list={list}
      renderItem={renderItem}
      emptyTitle={ETranslations.dapp_recorded_sites_none}
      emptyDescription={ETranslations.dapp_recorded_sites_none_desc}
    />
  )
}
