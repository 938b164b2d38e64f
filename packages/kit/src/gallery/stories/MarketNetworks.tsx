import { useState } from 'react'
import { YStack } from '@components/index'
import {
  MarketTokenListNetworkSelectorMobile,
  MarketTokenListNetworkSelectorNormal,
} from '@kit/views/Market/MarketHomeV2/networkSelector/networkSelectorVariants'
import { getPresetNetworks } from '@shared/networks/presetNetworks'

const networks = getPresetNetworks().slice(1, 15)

export default function MarketNetworksStory() {
  const [chosen, setChosen] = useState(networks[0])
  const selection = {
    currentSelectNetwork: chosen,
    onSelectCurrentNetwork: setChosen,
    handleMoreNetworkSelect: setChosen,
  }
  return (
    <YStack gap="$5">
      <MarketTokenListNetworkSelectorNormal marketNetworks={networks} {...selection} />
      <MarketTokenListNetworkSelectorMobile marketNetworks={networks} {...selection} />
      <MarketTokenListNetworkSelectorMobile marketNetworks={[]} {...selection} />
    </YStack>
  )
}
