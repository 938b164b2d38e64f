/*
 * Renders the button that opens token management for the active account. It only gathers the
 * account's ids and leaves the navigation to `useManageToken`.
 */
import { useIntl } from 'react-intl'
import { IconButton } from '@components/index'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { useManageToken } from './useManageToken'

export function TokenListSettings() {
  const intl = useIntl()
  const { account, network, wallet, indexedAccount, isOthersWallet, deriveType } = useActiveAccount({
    num: 0,
  }).activeAccount
  // The fallbacks cover the time before an account is active. `deriveType` gets none, and a press
  // without it makes the handler throw.
  const { manageTokenEnabled, handleOnManageToken } = useManageToken({
    accountId: account?.id ?? '',
    networkId: network?.id ?? '',
    walletId: wallet?.id ?? '',
    indexedAccountId: indexedAccount?.id,
    isOthersWallet,
    deriveType,
  })
  if (!manageTokenEnabled) return null
  return (
    <IconButton
      icon="SliderHorOutline"
      title={intl.formatMessage({ id: ETranslations.manage_token_title })}
      variant="tertiary"
      size="small"
      onPress={handleOnManageToken}
    />
  )
}
