/*
 * Stacks the app's empty states on one page. EmptyWallet is reached through a wallet list without
 * wallets, the way a list would use it, and the rest are rendered directly.
 */
import { Divider, YStack } from '@components/index'
import {
  EmptyAccount,
  EmptyApproval,
  EmptyHistory,
  EmptyNFT,
  EmptySearch,
  EmptyToken,
  EmptyWallet,
} from '@kit/components/Empty'
import { WalletListView } from '@kit/components/WalletListView/WalletListView'
import { Layout } from '@components/gallery/Layout'

function Demo() {
  // The five in the array take no props and are keyed by function name, so those names must
  // differ.
  return (
    <YStack gap="$4">
      <EmptySearch manageTokenEnabled />
      <Divider />
      <WalletListView walletList={[]} ListEmptyComponent={<EmptyWallet />} />
      <Divider />
      {[EmptyToken, EmptyHistory, EmptyNFT, EmptyApproval, EmptyAccount].map((State) => (
        <State key={State.name} />
      ))}
    </YStack>
  )
}

const EmptyStatesStory = () => (
  <Layout
    componentName="EmptyStates"
    getFilePath={() => 'packages/kit/src/gallery/stories/EmptyStates.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default EmptyStatesStory
