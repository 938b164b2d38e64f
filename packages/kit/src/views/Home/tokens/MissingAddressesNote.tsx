/*
 * Tells the user that coins may sit on networks the account has no addresses for, and leads to the
 * network manager. `mayHideCoins` decides whether the note is needed, and the check runs again
 * when accounts are added to the wallet or the account's data is updated.
 */
import { useIntl } from 'react-intl'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { EChainSelectorPages, EModalRoutes } from '@shared/routes'
import { mayHideCoins } from './mayHideCoins'
import { TokenListNote } from './TokenListNote'

/** An account has addresses on a few networks at first. After a restore, coins on others would seem to be gone. */
export function MissingAddressesNote({ account }: { account: HomeAccount }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  // The result is the account itself rather than `true`, so that an answer for one account can't
  // bring up the note for the next.
  const { result: incomplete, run } = usePromiseResult(
    async () => ((await mayHideCoins(account)) ? account : undefined),
    [account],
  )
  const look = () => run({ alwaysSetState: true })
  useAppEvent(EAppEventBusNames.AddDBAccountsToWallet, look)
  useAppEvent(EAppEventBusNames.AccountDataUpdate, look)
  if (incomplete !== account) return null
  const { walletId, accountId, indexedAccountId } = account
  return (
    <TokenListNote
      text={formatMessage({ id: ETranslations.wallet_networks_left_out })}
      action={formatMessage({ id: ETranslations.all_networks_manage })}
      onPress={() =>
        navigation.pushModal(EModalRoutes.ChainSelectorModal, {
          screen: EChainSelectorPages.AllNetworksManager,
          params: {
            walletId,
            accountId,
            indexedAccountId,
            // This component listens to the same event, so changing the networks also repeats the
            // check, and the note goes away once nothing is hidden.
            onNetworksChanged: () => appEventBus.emit(EAppEventBusNames.AccountDataUpdate),
          },
        })
      }
    />
  )
}
