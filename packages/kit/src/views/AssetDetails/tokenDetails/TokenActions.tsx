/*
 * Draws the row of buttons for a token and decides for each whether it is shown, disabled or live.
 * The vault settings can take away both send and swap, a missing account disables what is left,
 * and a wallet without a backup gets a notice in place of the whole row. Send and receive open
 * modals with the tab's own account and network; the active account is asked just for the backup
 * check.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Stack, Toast } from '@components/index'
import { isWalletNotBackedUp } from '@kit/components/AccountSelector'
import { RawActions } from '@kit/components/RawActions/RawActions'
import { NotBackedUpEmpty } from '@kit/components/WalletBackup/NotBackedUpEmpty'
import { useAccountData } from '@kit/hooks/useAccountData'
import { useFiatActionItems } from '@kit/hooks/fiatCrypto/useFiatActionItems'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useOpenSwap } from '@kit/hooks/swap/useOpenSwap'
import { useSupportsSwap } from '@kit/hooks/swap/useSupportsSwap'
import { useNetwork } from '@kit/hooks/useNetwork'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { describeReceive } from '@kit/views/Receive/lightning/describeReceive'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, EModalSendRoutes } from '@shared/routes'
import type { TokenTab } from './TokenTab'

/** What can be done with the token. */
export function TokenActions({ tab, walletId }: { tab: TokenTab; walletId: string }) {
  const { accountId, networkId, token, deriveType, deriveInfo } = tab
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { wallet } = useActiveAccount({ num: 0 }).activeAccount
  const { account } = useAccountData({ accountId, networkId })
  const { disabledSendAction } = useVaultSettings({ networkId }) ?? {}
  const swaps = useSupportsSwap(useNetwork({ networkId }))
  const openSwap = useOpenSwap()
  const fiatActions = useFiatActionItems({ networkId, accountId, tokenAddress: token.address })
  // Kept from the first render. If the actions are still undefined then, undefined !== 0 gives
  // true, and should the list turn out empty later, a blank as wide as a button keeps the row in
  // place. If the list is empty at once, this is false and no blank is drawn.
  const [hadMore] = useState(fiatActions?.length !== 0)
  // This return has to stay below the hooks: React needs the same hooks on each render, and the
  // wallet may become backed up between two of them.
  if (isWalletNotBackedUp(wallet)) return <NotBackedUpEmpty />

  const send = () => {
    // A watched account has no key to sign with. The button stays live for it, so that a press can
    // tell the user why.
    if (accountHelpers.isWatchingAccount({ accountId })) {
      return Toast.message({
        title: formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account }),
      })
    }
    return navigation.pushModal(EModalRoutes.SendModal, {
      screen: EModalSendRoutes.SendDataInput,
      params: { accountId, networkId, activeAccountId: accountId, activeNetworkId: networkId, token },
    })
  }
  const receive = () => {
    // The button is disabled without an account as well; the check here also narrows the type for
    // describeReceive.
    if (!account) return
    const params = { walletId, networkId, account, token, deriveType, deriveInfo }
    navigation.pushModal(EModalRoutes.ReceiveModal, describeReceive(params))
  }
  return (
    <RawActions justifyContent="center" gap="$6">
      {!disabledSendAction && <RawActions.Send disabled={!account} onPress={send} />}
      <RawActions.Receive disabled={!account} onPress={receive} />
      {!disabledSendAction && swaps.isOffered && (
        <RawActions.Swap disabled={!account || swaps.isOff} onPress={() => openSwap(token)} />
      )}
      {/* Coming or going late, it would push the others from under the finger. */}
      {fiatActions?.length === 0 ? (
        hadMore && <Stack width="$16" />
      ) : (
        <RawActions.More disabled={!account || !fiatActions} sections={[{ items: fiatActions ?? [] }]} />
      )}
    </RawActions>
  )
}
