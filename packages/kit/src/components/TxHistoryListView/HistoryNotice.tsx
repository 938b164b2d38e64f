import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'
import { OldListNotice } from '../RetryAlert/OldListNotice'

type HistoryNoticeProps = {
  /** It couldn't be brought up to date. */
  hasFailed: boolean
  onRetry: () => unknown
  /** Networks of which nobody tells all payments. */
  untoldNetworkIds: string[]
}

/** What a list of payments may lack. */
export function HistoryNotice({ hasFailed, onRetry, untoldNetworkIds }: HistoryNoticeProps) {
  const { formatMessage } = useIntl()
  const [networkId, ...others] = untoldNetworkIds
  const name = useNetwork({ networkId })?.name
  if (hasFailed) return <OldListNotice onRetry={onRetry} />
  if (!name) return null
  const network = others.length > 0 ? `${name} +${others.length}` : name
  return (
    <Alert
      type="default"
      icon="InfoCircleOutline"
      mx="$5"
      my="$2"
      title={formatMessage({ id: ETranslations.history_payments_missing }, { network })}
    />
  )
}
