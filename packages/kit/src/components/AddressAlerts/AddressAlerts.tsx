import { useIntl } from 'react-intl'
import { Alert, type AlertProps } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledAccount } from '@shared/types/refilledRecords'
import { ResetDeviceAlert } from './ResetDeviceAlert'

type Props = Omit<AlertProps, 'title' | 'id'> & {
  account: Pick<RefilledAccount, 'id' | 'address' | 'connectionInfo' | 'connectedAddresses'>
  networkId: string
}

/** Says why what arrives at an account's address may not be the user's. */
export function AddressAlerts({ account, networkId, ...style }: Props) {
  const { formatMessage } = useIntl()
  const accountId = account.id
  return (
    <>
      {/* Any site can lead to the home page of an address, and so to here. */}
      {accountHelpers.isUrlAccountFn({ accountId }) && (
        <Alert type="warning" title={formatMessage({ id: ETranslations.wallet_url_account })} {...style} />
      )}
      <ResetDeviceAlert walletId={accountHelpers.getWalletIdFromAccountId({ accountId })} {...style} />
      {!accountHelpers.isSharedOnNetwork({ account, networkId }) && (
        <Alert
          type="critical"
          title={formatMessage({ id: ETranslations.feedback_external_wallet_does_not_approve_network })}
          description={formatMessage({ id: ETranslations.wallet_receive_not_shared })}
          {...style}
        />
      )}
    </>
  )
}
