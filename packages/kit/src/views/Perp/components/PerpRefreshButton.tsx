/*
 * Asks the background service to read all perps data again and shows the wait on the button
 * itself. While connected it can be pressed at once; while disconnected it stays disabled until
 * useIsLate reports that the loss has outlasted OWN_ATTEMPT_MS. The caller's props are spread
 * last, so they replace the icon, the disabled state and even onPress.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePerpsNetworkStatusAtom } from '@background/states/atoms'
import { IconButton, type IconButtonProps } from '@components/index'
import { useIsLate } from '@kit/hooks/useIsLate'
import { ETranslations } from '@shared/locale/ETranslations'

const OWN_ATTEMPT_MS = 5000

/** Reads everything anew. After a loss of the connection, the app tries by itself first. */
export function PerpRefreshButton(props: Partial<IconButtonProps>) {
  const intl = useIntl()
  const [{ connected: isConnected }] = usePerpsNetworkStatusAtom()
  const [isLoading, setIsLoading] = useState(false)
  const isLate = useIsLate(!isConnected, OWN_ATTEMPT_MS)

  const refresh = async () => {
    setIsLoading(true)
    // The badge beside it says whether it helped.
    await backgroundApiProxy.serviceHyperliquidSubscription.refreshAllPerpsData().catch(() => undefined)
    // Runs after a failed refresh too, because the catch above turns a rejection into undefined.
    // Otherwise the button would keep loading.
    setIsLoading(false)
  }
  return (
    <IconButton
      icon="RefreshCwOutline"
      title={intl.formatMessage({ id: ETranslations.global_refresh })}
      size="small"
      variant="tertiary"
      loading={isLoading}
      disabled={!isConnected && !isLate}
      onPress={refresh}
      {...props}
    />
  )
}
