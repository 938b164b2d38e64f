/*
 * Shows the wallets beside the details of the focused one, or beneath each other on narrow
 * screens. The selector's stored state has to be ready before the wallets are rendered, since the
 * focus is read from it.
 */
import { useIntl } from 'react-intl'
import { Page, Stack } from '@components/index'
import { EmptyFailure } from '@kit/components/Empty'
import { EmptyWallet } from '@kit/components/Empty'
import { AccountSelectorStorageReady, useSelectedAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { useAccountSelectorRoute } from '../hooks/useAccountSelectorRoute'
import { useWallets } from '../hooks/useWallets'
import { WalletDetails } from './WalletDetails/WalletDetails'
import { WalletList } from './WalletList/WalletList'

function Wallets() {
  const { num } = useAccountSelectorRoute().params
  const { focusedWallet: focusedId, walletId } = useSelectedAccount({ num }).selectedAccount
  const { wallets, hasFailed, reload } = useWallets()
  // Nothing is shown while the wallets load, and a retry only once that has failed.
  if (!wallets) return hasFailed && <EmptyFailure flex={1} onRetry={reload} />

  // Hidden wallets sit inside their parents, so they are laid out flat for the focus to find them.
  const all = wallets.flatMap((wallet) => [wallet, ...(wallet.hiddenWallets ?? [])])
  const find = (wanted?: string) => all.find(({ id }) => id === wanted)
  // The focused wallet comes first, then that of the selected account, then the first of the list.
  // An id that is no longer listed thus falls through, and only an empty list leaves nothing.
  const focusedWallet = find(focusedId) ?? find(walletId) ?? wallets[0]
  if (!focusedWallet) {
    return (
      <Stack flex={1} justifyContent="center">
        <EmptyWallet />
      </Stack>
    )
  }
  return (
    <>
      <WalletList wallets={wallets} focusedWallet={focusedWallet} />
      <WalletDetails wallet={focusedWallet} firstWallet={wallets[0]} />
    </>
  )
}

export function AccountSelectorPage() {
  const intl = useIntl()
  return (
    <Page>
      <Page.Header title={intl.formatMessage({ id: ETranslations.global_accounts })} />
      <Page.Body flexDirection="row" $xs={{ flexDirection: 'column' }}>
        <AccountSelectorStorageReady>
          <Wallets />
        </AccountSelectorStorageReady>
      </Page.Body>
    </Page>
  )
}
