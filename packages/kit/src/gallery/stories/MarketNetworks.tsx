import { useState } from 'react'
import { YStack } from '@components/index'
import {
  MarketTokenListNetworkSelectorMobile,
  MarketTokenListNetworkSelectorNormal,
} from '@kit/views/Market/MarketHomeV2/networkSelector/networkSelectorVariants'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import { Layout } from '@components/gallery/Layout'

const networks = getPresetNetworks().slice(1, 15)

function Demo() {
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

const MarketNetworksStory = () => (
  <Layout
    componentName="MarketNetworks"
    getFilePath={() => 'packages/kit/src/gallery/stories/MarketNetworks.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default MarketNetworksStory
