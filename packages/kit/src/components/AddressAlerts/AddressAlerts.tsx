/*
 * Puts up to four alerts under one another, each with its own condition, so several can show at
 * once. Two conditions are worked out in place from the account's id and connection; the other two
 * wait for an answer from the background, so their alerts may come in after the first drawing. The
 * remaining props go to each of the alerts alike.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert, type AlertProps } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledAccount } from '@shared/types/refilledRecords'
import { ResetDeviceAlert } from './ResetDeviceAlert'

/**
 * The title is left out because these props are spread after each alert's own title and would
 * replace it.
 */
type Props = Omit<AlertProps, 'title' | 'id'> & {
  account: Pick<RefilledAccount, 'id' | 'address' | 'connectionInfo' | 'connectedAddresses'>
  networkId: string
}

/** Says why what arrives at an account's address may not be the user's, or can't be sent on from here. */
export function AddressAlerts({ account, networkId, ...style }: Props) {
  const { formatMessage } = useIntl()
  const accountId = account.id
  // An undefined result counts as no, so the alert stays away until the background has said yes.
  const { result: isReceiveOnly } = usePromiseResult(
    () => backgroundApiProxy.serviceCustomRpc.checkIsReceiveOnly({ networkId }),
    [networkId],
  )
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
      {isReceiveOnly && (
        <Alert
          type="warning"
          title={formatMessage({ id: ETranslations.send_node_tells_no_balance })}
          description={formatMessage({ id: ETranslations.wallet_receive_send_elsewhere })}
          {...style}
        />
      )}
    </>
  )
}
