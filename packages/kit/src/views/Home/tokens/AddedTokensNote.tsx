import { useIntl } from 'react-intl'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalAssetListRoutes, EModalRoutes } from '@shared/routes'
import { TokenListNote } from './TokenListNote'

/** A node of an EVM network can't tell which tokens an account was sent. */
export function AddedTokensNote({ account }: { account: HomeAccount }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { network, isOthersWallet, deriveType } = useActiveAccount({ num: 0 }).activeAccount
  const isServed = !network?.isCustomNetwork && network?.backendIndex !== false
  if (isServed || !networkHelpers.isEvmNetwork(account)) return null
  return (
    <TokenListNote
      text={formatMessage({ id: ETranslations.wallet_only_added_tokens })}
      action={formatMessage({ id: ETranslations.manage_token_custom_token_button })}
      onPress={() =>
        navigation.pushModal(EModalRoutes.MainModal, {
          screen: EModalAssetListRoutes.AddCustomTokenModal,
          params: { ...account, isOthersWallet, deriveType },
        })
      }
    />
  )
}
