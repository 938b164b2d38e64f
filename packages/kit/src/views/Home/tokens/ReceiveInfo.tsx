import { useIntl } from 'react-intl'
import { isWalletNotBackedUp } from '@kit/components/AccountSelector'
import { EmptyToken } from '@kit/components/Empty'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { useReceiveAction } from '../walletActions/useReceiveAction'

/** For an empty account: how coins get there. Nobody is led to pay an address that is only watched, or not backed up. */
export function ReceiveInfo() {
  const { formatMessage } = useIntl()
  const { account, wallet } = useActiveAccount({ num: 0 }).activeAccount
  const receive = useReceiveAction()
  if (
    !account ||
    isWalletNotBackedUp(wallet) ||
    accountHelpers.isWatchingAccount({ accountId: account.id })
  ) {
    return <EmptyToken />
  }
  return (
    <EmptyToken
      description={formatMessage({ id: ETranslations.wallet_receive_info_desc })}
      buttonProps={{ children: formatMessage({ id: ETranslations.global_receive }), onPress: receive }}
    />
  )
}
