import { useWalletConnection, type WalletConnection } from '@kit/hooks/useWalletConnection'
import { OffAppState } from '@kit/provider/lock/OffAppState'
import { WalletItemView, type WalletItemViewProps } from './WalletItemView'

type WalletItemProps = Pick<WalletItemViewProps, 'logo' | 'networkType'> & WalletConnection

/** Connects its wallet when it is pressed. */
export function WalletItem({ name, connectionInfo, ...view }: WalletItemProps) {
  const { connectToWalletWithDialogShow, loading } = useWalletConnection({ name, connectionInfo })
  return (
    <>
      {loading && <OffAppState />}
      <WalletItemView {...view} name={name} loading={loading} onPress={connectToWalletWithDialogShow} />
    </>
  )
}
