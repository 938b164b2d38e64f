/*
 * Returns a function that opens the token selector with the account and network of the form. A
 * choice there is logged, then the sender's account for that token is looked up, and only then do
 * form and page change.
 */
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { findSenderOf } from '@kit/utils/findSenderOf'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { EAssetSelectorRoutes, EModalRoutes, type SendDataInputParams } from '@shared/routes'
import type { AccountToken } from '@shared/types/serverToken'
import type { SendForm } from './useSendForm'

/** Lets the user send another token. The page stays as it is until that one's account is found. */
export function useSelectToken({
  send: { values, account, setOrigin },
  params: { activeAccountId, activeNetworkId, isAllNetworks },
}: {
  send: SendForm
  params: SendDataInputParams
}) {
  const navigation = useAppNavigation()
  const { accountId, networkId } = values

  const select = async (token: AccountToken) => {
    defaultLogger.transaction.send.sendSelect({
      network: token.networkId,
      tokenAddress: token.address,
      tokenSymbol: token.symbol,
      tokenType: 'Token',
    })
    await tryWithToast(async () => {
      // If this throws, neither of the next two steps runs: the form keeps its token and the
      // selector stays open.
      const sender = await findSenderOf({ token, indexedAccountId: account?.indexedAccountId })
      // Without an account found for the token, the current one stays the sender.
      setOrigin({ accountId: sender ?? accountId, networkId: token.networkId, token })
      // The selector is opened with closeAfterSelect false, so it has to be closed here.
      navigation.popStack()
    })
  }
  return () =>
    navigation.pushModal(EModalRoutes.AssetSelectorModal, {
      screen: EAssetSelectorRoutes.TokenSelector,
      params: {
        networkId,
        accountId,
        activeAccountId,
        activeNetworkId,
        isAllNetworks,
        closeAfterSelect: false,
        onSelect: select,
      },
    })
}
