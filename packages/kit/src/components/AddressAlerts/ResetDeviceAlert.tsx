/*
 * Looks up the wallet in the background and draws one critical alert if it is marked as
 * deprecated, and nothing otherwise.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert, type AlertProps } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'

/** A device that was reset has another phrase since. */
export function ResetDeviceAlert({ walletId, ...style }: Omit<AlertProps, 'title'> & { walletId: string }) {
  const { formatMessage } = useIntl()
  const { result: wallet } = usePromiseResult(
    () => backgroundApiProxy.serviceAccount.getWalletSafe({ walletId }),
    [walletId],
  )
  // No wallet, as while the lookup runs, counts as not reset, so the alert may come in late.
  if (!wallet?.deprecated) return null
  return (
    <Alert
      type="critical"
      title={formatMessage({ id: ETranslations.wallet_receive_device_reset })}
      {...style}
    />
  )
}
