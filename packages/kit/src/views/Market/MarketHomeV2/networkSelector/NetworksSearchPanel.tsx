/*
 * Narrows a list of networks by the typed text and reports the one that is pressed. The text lives
 * here, so it is lost when the panel unmounts.
 */
import { useState } from 'react'
import { SearchBar, Stack, YStack } from '@components/index'
import { EmptySearch } from '@kit/components/Empty'
import { ChainSelectorListView } from '@kit/views/SelectNetwork/networkList/ChainSelectorListView'
import { useFuseSearch } from '@kit/views/SelectNetwork/networkList/useFuseSearch'
import type { ServerNetwork } from '@shared/types/serverNetwork'

type NetworksSearchPanelProps = {
  networks?: readonly ServerNetwork[]
  networkId?: string
  onNetworkSelect?: (network: ServerNetwork) => unknown
}

/**
 * Shared by all renders. A default of `[]` in the parameters would be a new array each time, and
 * the search hook would be given changed input on every render.
 */
const noNetworks: ServerNetwork[] = []

/** All networks of the market, to be found by name. */
export function NetworksSearchPanel({
  networks = noNetworks,
  networkId,
  onNetworkSelect,
}: NetworksSearchPanelProps) {
  const [text, setText] = useState('')
  const search = useFuseSearch(networks)
  // Blanks alone count as no search and give the full list in its given order.
  const shown = text.trim() ? search(text) : [...networks]
  return (
    <YStack height="$80" maxHeight="60vh">
      <Stack px="$5" py="$2">
        <SearchBar value={text} onChangeText={setText} />
      </Stack>
      {shown.length > 0 ? (
        <ChainSelectorListView
          networks={shown}
          networkId={networkId}
          onPressItem={({ id }) => {
            // Only the id is taken from the pressed item, and the caller gets back its own object.
            const network = networks.find((candidate) => candidate.id === id)
            if (network) onNetworkSelect?.(network)
          }}
        />
      ) : (
        <EmptySearch />
      )}
    </YStack>
  )
}
