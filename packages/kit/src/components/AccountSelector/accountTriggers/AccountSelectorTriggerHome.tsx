import { useIntl } from 'react-intl'
import { SizableText } from '@components/index'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { WALLET_TYPE_HD } from '@shared/constants/walletTypes'
import { ETranslations } from '@shared/locale/ETranslations'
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
  const isNotBackedUp = wallet?.type === WALLET_TYPE_HD && !wallet.backuped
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
      notice={isNotBackedUp && <NotBackedUp />}
    />
  )
}
