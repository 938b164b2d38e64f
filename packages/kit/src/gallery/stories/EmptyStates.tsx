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

export default function EmptyStatesStory() {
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
