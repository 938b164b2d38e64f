import { useState } from 'react'
import { useIntl } from 'react-intl'
import { ListView, Page } from '@components/index'
import { EmptySearch } from '@kit/components/Empty'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NetworkAvatarBase } from '@kit/components/NetworkAvatar/NetworkAvatarBase'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { supportsType, useSwapNetworksAtom, useSwapTypeSwitchAtom } from '@kit/states/jotai/contexts/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalSwapRoutes, ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import type { SwapNetwork } from '@shared/types/swapNetwork'

const keyOf = ({ networkId }: SwapNetwork) => networkId

/** Asks for a network among all that the form's tab works with, the last used first. */
export function SwapNetworkList({
  selectedNetworkId,
  disabledNetworkIds = [],
  onSelect,
}: ModalSwapParamList[EModalSwapRoutes.SwapNetworkSelect]) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const [networks] = useSwapNetworksAtom()
  const [tab] = useSwapTypeSwitchAtom()
  const [text, setText] = useState('')
  const wanted = text.trim().toLowerCase()
  const found = networks.filter(
    (network) =>
      supportsType(network, tab) &&
      [network.name, network.symbol, network.shortcode].some((name) => name.toLowerCase().includes(wanted)),
  )
  const select = (networkId: string) => {
    navigation.pop()
    onSelect(networkId)
  }
  return (
    <Page>
      <Page.Header
        title={formatMessage({ id: ETranslations.global_select_network })}
        headerSearchBarOptions={{
          placeholder: formatMessage({ id: ETranslations.network_selector_search }),
          searchBarInputValue: text,
          onSearchTextChange: setText,
        }}
      />
      <Page.Body>
        <ListView
          flex={1}
          data={found}
          keyExtractor={keyOf}
          estimatedItemSize={48}
          keyboardShouldPersistTaps="handled"
          renderItem={({ item: { networkId, name, logoURI } }) => (
            <ListItem
              title={name}
              renderAvatar={
                <NetworkAvatarBase networkId={networkId} logoURI={logoURI} networkName={name} size="$8" />
              }
              aria-current={networkId === selectedNetworkId}
              checkMark={networkId === selectedNetworkId}
              disabled={disabledNetworkIds.includes(networkId)}
              onPress={() => select(networkId)}
            />
          )}
          ListEmptyComponent={<EmptySearch />}
        />
      </Page.Body>
    </Page>
  )
}
