/*
 * Tells that a restored wallet has its first account back, and leads to the account selector for
 * the others. The ids of the wallets concerned are kept in a shared atom. A wallet leaves it when
 * the note is closed, its button pressed or a further account reported. The event hook stands
 * before the early return, so it also hears of wallets that are not active.
 */
import { useIntl } from 'react-intl'
import { useRestoredWalletsAtom } from '@background/states/atoms'
import { Alert } from '@components/index'
import { useAccountSelectorTrigger } from '@kit/components/AccountSelector'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'

/** A phrase brings back the first account only: what the others hold would seem to be gone. */
export function OtherAccountsNote() {
  const { formatMessage } = useIntl()
  const [{ ids: restoredIds }, setRestored] = useRestoredWalletsAtom()
  const { wallet, network } = useActiveAccount({ num: 0 }).activeAccount
  const { showAccountSelector } = useAccountSelectorTrigger({
    num: 0,
    linkNetwork: !network?.isAllNetworks,
    editable: true,
    keepAllOtherAccounts: true,
    allowSelectEmptyAccount: true,
  })
  // The new list is made from the current one inside the setter, so an id that was dropped just
  // before does not come back.
  const forget = (walletId?: string) =>
    setRestored(({ ids }) => ({ ids: ids.filter((id) => id !== walletId) }))
  useAppEvent(EAppEventBusNames.AddDBAccountsToWallet, ({ walletId, accounts }) => {
    // The first one gets further addresses at any time.
    const firstId = accountHelpers.buildIndexedAccountId({ walletId, index: 0 })
    // One differing id is enough: with hd-1--0 and hd-1--1 the second is not the first account,
    // and hd-1 is forgotten.
    const isAnother = accounts.some(({ indexedAccountId }) => indexedAccountId !== firstId)
    if (isAnother) void forget(walletId)
  })
  if (!wallet || !restoredIds.includes(wallet.id)) return null
  const close = () => void forget(wallet.id)
  return (
    <Alert
      title={formatMessage({ id: ETranslations.wallet_first_account_back })}
      action={{
        primary: formatMessage({ id: ETranslations.global_accounts }),
        // Opening the selector counts as having read the note, even if no account is added there.
        onPrimaryPress: () => {
          showAccountSelector()
          close()
        },
      }}
      closable
      onClose={close}
    />
  )
}
