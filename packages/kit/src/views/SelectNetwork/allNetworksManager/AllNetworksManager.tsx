/*
 * Renders the page on which the user ticks the networks that are shown together. The hook
 * useAllNetworksManager owns the loaded networks, the pending ticks and the saving, while the
 * search key narrows the sections that the list draws. A tick changes the hook's pending state and
 * nothing else; the footer button has it stored.
 */
import { useIntl } from 'react-intl'
import { Page, SizableText } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ChainSelectorParamList, EChainSelectorPages } from '@shared/routes'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { ChainSelectorSectionListContent } from '../networkList/ChainSelectorSectionListContent'
import { useNetworkSearchBar } from '../networkList/useNetworkSearchBar'
import { useNetworkSections } from '../networkList/useNetworkSections'
import { NetworkListItem } from './NetworkListItem'
import { useAllNetworksManager } from './useAllNetworksManager'

/**
 * Kept outside the component so that useNetworkSections gets the same array on each render before
 * the load ends, and not a new `[]`.
 */
const noNetworks: ServerNetwork[] = []

export function AllNetworksManager() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<ChainSelectorParamList, EChainSelectorPages.AllNetworksManager>()
  // `networks` is undefined until the load ends, which the list takes as loading. `enabledIds` is
  // an empty set until then, so the footer button starts disabled, as it also is when the user has
  // unticked everything.
  const { networks, frequentlyUsed, enabledIds, toggle, isSaving, confirm } = useAllNetworksManager(params)
  const { searchKey, headerSearchBarOptions } = useNetworkSearchBar()
  const sections = useNetworkSections({ searchKey, networks: networks ?? noNetworks, frequentlyUsed })
  return (
    <Page>
      <Page.Header
        title={formatMessage({ id: ETranslations.all_networks_manage })}
        headerSearchBarOptions={headerSearchBarOptions}
      />
      <Page.Body>
        <ChainSelectorSectionListContent
          isLoading={!networks}
          sections={sections}
          renderNetwork={({ item }) => (
            <NetworkListItem
              network={item}
              isEnabled={enabledIds.has(item.id)}
              onToggle={() => toggle(item)}
            />
          )}
          header={
            searchKey ? null : (
              <SizableText px="$5" pb="$3" size="$bodyMd" color="$textSubdued">
                {formatMessage({ id: ETranslations.all_networks_manage_desc })}
              </SizableText>
            )
          }
        />
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_done })}
        confirmButtonProps={{ loading: isSaving, disabled: enabledIds.size === 0 }}
        onConfirm={confirm}
      />
    </Page>
  )
}
