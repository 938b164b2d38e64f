/*
 * Shows a note above the user's tokens when the account is on custom EVM networks, and offers to
 * add a token by hand. The networks are looked up asynchronously, `useUntoldText` turns them into
 * the text, and without a text nothing is rendered. The lookup runs again for another account and
 * whenever the account's data is updated.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { listTokenAccounts } from '@kit/hooks/homeAccount/listTokenAccounts'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useUntoldText } from '@kit/hooks/useUntoldText'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalAssetListRoutes, EModalRoutes } from '@shared/routes'
import { TokenListNote } from './TokenListNote'

const { serviceNetwork } = backgroundApiProxy

/** Of the account's networks, those of which nobody tells all tokens. */
async function listUntoldNetworkIds(account: HomeAccount): Promise<string[]> {
  // An account for all networks is first resolved into its accounts on single networks. Otherwise
  // the one network id is enough.
  const networkIds = networkHelpers.isAllNetwork(account)
    ? (await listTokenAccounts(account)).map(({ networkId }) => networkId)
    : [account.networkId]
  // Only EVM networks are asked about, and the answers keep their order, so `isCustom[index]`
  // belongs to `ofEvm[index]`.
  const ofEvm = networkIds.filter((networkId) => networkHelpers.isEvmNetwork({ networkId }))
  const isCustom = await Promise.all(ofEvm.map((networkId) => serviceNetwork.isCustomNetwork({ networkId })))
  return ofEvm.filter((_, index) => isCustom[index])
}

/** A node of an EVM network can't tell which tokens an account was sent. */
export function AddedTokensNote({ account }: { account: HomeAccount }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { isOthersWallet, deriveType } = useActiveAccount({ num: 0 }).activeAccount
  // The account is returned with the ids, so that a result can be told from one that belongs to
  // the account shown before.
  const { result: found, run } = usePromiseResult(
    async () => ({ account, networkIds: await listUntoldNetworkIds(account) }),
    [account],
  )
  useAppEvent(EAppEventBusNames.AccountDataUpdate, () => run({ alwaysSetState: true }))
  // Compared by reference: until the lookup for the present account object is done, the list is
  // empty and ids of the previous account aren't used.
  const networkIds = found?.account === account ? found.networkIds : []
  const text = useUntoldText({ textId: ETranslations.wallet_tokens_added_only, networkIds })
  if (!text) return null
  return (
    <TokenListNote
      text={text}
      action={formatMessage({ id: ETranslations.manage_token_custom_token_button })}
      onPress={() =>
        navigation.pushModal(EModalRoutes.MainModal, {
          screen: EModalAssetListRoutes.AddCustomTokenModal,
          params: { ...account, isOthersWallet, deriveType, token: { networkId: networkIds[0] } },
        })
      }
    />
  )
}
