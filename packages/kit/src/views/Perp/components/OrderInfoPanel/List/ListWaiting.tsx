/*
 * Shows a skeleton while a list loads, and a notice about the connection once `useIsLate` reports
 * that live prices have been missing too long.
 */
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { useIsLate } from '@kit/hooks/useIsLate'
import { useIsPriceLive } from '@kit/views/Perp/hooks/useIsPriceLive'
import { ETranslations } from '@shared/locale/ETranslations'
import { TradesHistoryLoadingView } from './TradesHistoryLoadingView'

/**
 * Five seconds, handed to `useIsLate` so that the notice doesn't replace the skeleton at once.
 */
const OWN_ATTEMPT_MS = 5000

/** Until the exchange has told what stands in a list. */
export function ListWaiting() {
  const { formatMessage } = useIntl()
  const isOffline = useIsLate(!useIsPriceLive(), OWN_ATTEMPT_MS)
  if (!isOffline) return <TradesHistoryLoadingView />
  return (
    <Empty
      title={formatMessage({ id: ETranslations.perp_waiting_for_connection })}
      titleProps={{ size: '$bodyLgMedium' }}
      py="$10"
    />
  )
}
