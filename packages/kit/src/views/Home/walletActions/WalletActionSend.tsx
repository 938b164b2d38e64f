/*
 * Draws the send button and decides what a press opens. A watched account gets just a message.
 * Where the list holds a single plain token, the press goes straight to the data input with it;
 * otherwise the user picks a token first. The picked token comes back through sendToken, so both
 * ways end on the same screen.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { RawActions } from '@kit/components/RawActions/RawActions'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAccountWorthAtom } from '@kit/states/jotai/contexts/accountOverview'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { tokenListAtom, useTokenListContextData } from '@kit/states/jotai/contexts/tokenList'
import { findSenderOf } from '@kit/utils/findSenderOf'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, EModalSendRoutes } from '@shared/routes'
import type { AccountToken } from '@shared/types/serverToken'
import { useLogAction } from './useLogAction'

export function WalletActionSend() {
  const intl = useIntl()
  const navigation = useAppNavigation()
  const logAction = useLogAction()
  const { store } = useTokenListContextData()
  const [{ updateAll: haveAllAnswered }] = useAccountWorthAtom()
  const { account, indexedAccount, network } = useActiveAccount({ num: 0 }).activeAccount

  const send = async () => {
    logAction('actionSend')
    if (!account || !network) return
    if (accountHelpers.isWatchingAccount({ accountId: account.id })) {
      Toast.message({
        title: intl.formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account }),
      })
      return
    }
    const place = { accountId: account.id, networkId: network.id, isAllNetworks: network.isAllNetworks }
    const sendToken = async (token: AccountToken) => {
      // The token can lie on another network than the page shows, so its sender is looked up.
      // Where none is found, the page's own account is kept. The active ids below still name what
      // the page shows.
      const sender = await findSenderOf({ token, indexedAccountId: indexedAccount?.id })
      navigation.pushModal(EModalRoutes.SendModal, {
        screen: EModalSendRoutes.SendDataInput,
        params: {
          ...place,
          accountId: sender ?? place.accountId,
          networkId: token.networkId,
          activeAccountId: place.accountId,
          activeNetworkId: place.networkId,
          token,
        },
      })
    }
    // Read at the time of the press and not subscribed to, so new tokens don't render the button
    // again.
    const { tokens } = store.get(tokenListAtom())
    // A node of the user's may know no accounts, and says so.
    const isAnswered =
      tokens.length > 0 ||
      network.backendIndex !== false ||
      (await tryWithToast(() => backgroundApiProxy.serviceAccountProfile.fetchAccountDetails(place)))
    // Stops where the list is empty, backendIndex is false and the account details gave nothing.
    if (!isAnswered) return
    // One aggregate row can stand for several networks, so it still leaves a choice to make.
    const isOnly = tokens.length === 1 && !tokens[0].isAggregateToken
    // There is nothing to choose from, and none to come.
    if (isOnly && (!network.isAllNetworks || haveAllAnswered)) return sendToken(tokens[0])
    navigation.pushModal(EModalRoutes.SendModal, {
      screen: EModalSendRoutes.SendSelectToken,
      params: { ...place, closeAfterSelect: false, onSelect: sendToken },
    })
  }
  return <RawActions.Send onPress={send} disabled={!account} />
}
