import { Alert } from '@components/index'
import { useUntoldText } from '@kit/hooks/useUntoldText'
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
  const title = useUntoldText({
    textId: ETranslations.history_payments_missing,
    networkIds: untoldNetworkIds,
  })
  if (hasFailed) return <OldListNotice onRetry={onRetry} />
  if (!title) return null
  return <Alert type="default" icon="InfoCircleOutline" mx="$5" my="$2" title={title} />
}
