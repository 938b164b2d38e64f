/*
 * Turns the networks and the search text into the sections that a list draws. The search is
 * prepared once per networks array, and the sections are worked out again only when one of their
 * inputs changes, so callers should keep their arrays stable between renders.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { buildNetworkSections, type NetworkSection } from './buildNetworkSections'
import { useFuseSearch } from './useFuseSearch'

/** What a search finds, in one section, or all networks in their sections. */
export function useNetworkSections({
  searchKey,
  networks,
  unavailable,
  frequentlyUsed,
}: {
  searchKey: string
  networks: ServerNetwork[]
  unavailable?: ServerNetwork[]
  frequentlyUsed?: ServerNetwork[]
}): NetworkSection[] {
  const { formatMessage } = useIntl()
  const search = useFuseSearch(networks)
  return useMemo(() => {
    // Only the offered networks are searched, so unavailable ones disappear while there is a text.
    // The hits keep the order of the search, without title or grouping.
    if (searchKey) {
      const data = search(searchKey)
      return data.length > 0 ? [{ data }] : []
    }
    return buildNetworkSections({
      mainnets: networks.filter(({ isTestnet }) => !isTestnet),
      testnets: networks.filter(({ isTestnet }) => isTestnet),
      unavailable,
      frequentlyUsed,
      titles: {
        testnets: formatMessage({ id: ETranslations.global_testnet }),
        unavailable: formatMessage({ id: ETranslations.network_selector_unavailable_networks }),
      },
    })
  }, [searchKey, search, networks, unavailable, frequentlyUsed, formatMessage])
}
