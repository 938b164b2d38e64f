import { ListView, type ListViewProps } from '@components/index'
import { useWalletName } from '@kit/hooks/useWalletName'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { ListItem } from '../ListItem/ListItem'
import { WalletAvatar } from '../WalletAvatar/WalletAvatar'

type WalletListViewProps = Pick<
  ListViewProps<RefilledWallet>,
  'ListEmptyComponent' | 'ListFooterComponent'
> & {
  walletList: RefilledWallet[]
  onPick?: (wallet: RefilledWallet) => unknown
}

function WalletRow({ wallet, onPick }: Pick<WalletListViewProps, 'onPick'> & { wallet: RefilledWallet }) {
  return (
    <ListItem
      renderAvatar={<WalletAvatar wallet={wallet} />}
      title={useWalletName(wallet)}
      drillIn
      onPress={onPick && (() => onPick(wallet))}
    />
  )
}

/** Wallets to choose one from. */
export const WalletListView = ({ walletList, onPick, ...parts }: WalletListViewProps) => (
  <ListView
    {...parts}
    data={walletList}
    keyExtractor={({ id }) => id}
    estimatedItemSize="$10"
    contentContainerStyle={{ pb: 20 }}
    renderItem={({ item }) => <WalletRow wallet={item} onPick={onPick} />}
  />
)
