/*
 * Provides the menu item that opens the removal dialog. Nothing is removed here: the dialog asks
 * first.
 */
import { useIntl } from 'react-intl'
import { ActionList } from '@components/index'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { getTitleAndDescription } from './getTitleAndDescription'
import { showWalletRemoveDialog } from './showWalletRemoveDialog'

type WalletRemoveButtonProps = {
  wallet: RefilledWallet
  /** Only the standard wallet of a device, whose hidden ones stay. */
  isRemoveToMocked?: boolean
  onClose: () => void
}

export function WalletRemoveButton({ wallet, isRemoveToMocked = false, onClose }: WalletRemoveButtonProps) {
  const intl = useIntl()
  // The label is found with the same wallet and flag that go to the dialog, so the item and the
  // dialog's title name the same removal.
  return (
    <ActionList.Item
      destructive
      icon={isRemoveToMocked ? 'DeleteOutline' : 'EjectOutline'}
      label={intl.formatMessage({ id: getTitleAndDescription({ wallet, isRemoveToMocked }).title })}
      onClose={onClose}
      onPress={() => showWalletRemoveDialog({ wallet, isRemoveToMocked })}
    />
  )
}
