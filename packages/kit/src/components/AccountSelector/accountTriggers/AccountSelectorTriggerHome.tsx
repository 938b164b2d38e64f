/*
 * Sets up the common trigger for the home page: the wallet's picture, the account's name without
 * the wallet's, and a selector in which accounts can be edited. The slot's network and vault
 * settings decide how the selector is tied and whether an address is shown.
 */
import { useIntl } from 'react-intl'
import { SizableText } from '@components/index'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { isWalletNotBackedUp } from '../isWalletNotBackedUp'
import { AccountSelectorTriggerBase } from './AccountSelectorTriggerBase'

function NotBackedUp() {
  const intl = useIntl()
  return (
    <SizableText size="$bodySmMedium" color="$textCaution" numberOfLines={1} userSelect="none">
      {intl.formatMessage({ id: ETranslations.wallet_not_backed_up })}
    </SizableText>
  )
}

type AccountSelectorTriggerHomeProps = { num: number; linkNetworkId?: string; hideAddress?: boolean }

export function AccountSelectorTriggerHome({
  num,
  linkNetworkId,
  hideAddress,
}: AccountSelectorTriggerHomeProps) {
  const { network, vaultSettings, wallet } = useActiveAccount({ num }).activeAccount
  // A caller's `hideAddress` wins even when it is false; only when it is left out do the vault
  // settings decide. For a wallet that isn't backed up the warning takes the address's place.
  return (
    <AccountSelectorTriggerBase
      num={num}
      linkNetwork={!network?.isAllNetworks}
      linkNetworkId={linkNetworkId}
      editable
      keepAllOtherAccounts
      allowSelectEmptyAccount
      showConnectWalletModalInDappMode
      showWalletAvatar
      showWalletName={false}
      hideAddress={hideAddress ?? vaultSettings?.mergeDeriveAssetsEnabled}
      notice={isWalletNotBackedUp(wallet) && <NotBackedUp />}
    />
  )
}
