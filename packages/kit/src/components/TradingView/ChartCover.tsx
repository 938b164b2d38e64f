import { useIntl } from 'react-intl'
import { Empty, Spinner, Stack } from '@components/index'
import { useAskAgain } from '@kit/hooks/useAskAgain'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ChartStatus } from './page/chartMessages'

type ChartCoverProps = {
  /** Missing until the chart has told. */
  status?: ChartStatus
  /** Loads it again, and nothing else: it also happens by itself. */
  onRetry?: () => void
}

/** Lies over a chart that has nothing to show, and says why. */
export function ChartCover({ status, onRetry }: ChartCoverProps) {
  const { formatMessage } = useIntl()
  useAskAgain(() => onRetry?.(), status === 'unavailable' && onRetry ? 'failed' : 'there')
  if (status === 'shown') return null
  return (
    <Stack position="absolute" inset={0} alignItems="center" justifyContent="center" bg="$bgApp">
      {!status && <Spinner size="large" />}
      {status === 'empty' && (
        <Empty
          icon="ChartColumnarOutline"
          title={formatMessage({ id: ETranslations.dexmarket_details_nodata })}
        />
      )}
      {status === 'unavailable' && (
        <Empty
          icon="ChartColumnarOutline"
          title={formatMessage({ id: ETranslations.market_chart_unavailable })}
          buttonProps={
            onRetry && { children: formatMessage({ id: ETranslations.global_retry }), onPress: onRetry }
          }
        />
      )}
    </Stack>
  )
}
