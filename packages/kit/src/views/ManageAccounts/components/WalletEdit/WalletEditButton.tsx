import { useIntl } from 'react-intl'
import { ActionList, Divider, IconButton } from '@components/index'
import { useSelectedAccount } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { useAccountSelectorRoute } from '../../hooks/useAccountSelectorRoute'
import { BatchCreateAccountButton } from './BatchCreateAccountButton'
import { HdWalletBackupButton } from './HdWalletBackupButton'
import { WalletCopyAddressesButton } from './WalletCopyAddressesButton'
import { WalletMoveToTopButton } from './WalletMoveToTopButton'
import { WalletRemoveButton } from './WalletRemoveButton'
import { WalletRenameButton } from './WalletRenameButton'

type WalletEditButtonProps = {
  wallet: RefilledWallet
  /** Of the wallet list. */
  firstWallet: RefilledWallet
}

/** All that can be done with a wallet. Those of single accounts come and go with their accounts. */
export function WalletEditButton({ wallet, firstWallet }: WalletEditButtonProps) {
  const intl = useIntl()
  const { id: walletId, name } = wallet
  const { num } = useAccountSelectorRoute().params
  const networkId = networkHelpers.toNetworkIdFallback(useSelectedAccount({ num }).selectedAccount)
  if (!accountHelpers.isHdWallet({ walletId })) return null
  return (
    <ActionList
      title={name}
      renderItemsAsync={async ({ handleActionListClose: onClose }) => (
        <>
          <WalletRenameButton wallet={wallet} onClose={onClose} />
          <HdWalletBackupButton wallet={wallet} onClose={onClose} />
          <BatchCreateAccountButton
            focusedWalletInfo={{ wallet }}
            activeAccount={{ networkId }}
            onClose={onClose}
          />
          <WalletCopyAddressesButton walletId={walletId} networkId={networkId} onClose={onClose} />
          <WalletMoveToTopButton wallet={wallet} firstWallet={firstWallet} onClose={onClose} />
          <Divider mx="$5" my="$2" />
          <WalletRemoveButton wallet={wallet} onClose={onClose} />
        </>
      )}
      renderTrigger={
        <IconButton
          icon="DotHorOutline"
          title={intl.formatMessage({ id: ETranslations.wallet_options }, { name })}
          variant="tertiary"
        />
      }
    />
  )
}
