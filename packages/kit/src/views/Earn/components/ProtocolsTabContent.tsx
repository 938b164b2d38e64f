import { YStack } from '@components/index'
import { AvailableAssetsTabViewList } from './AvailableAssetsTabViewList'
import { Recommended } from './Recommended'

export const ProtocolsTabContent = () => (
  <YStack gap="$8">
    <Recommended />
    <AvailableAssetsTabViewList />
  </YStack>
)
