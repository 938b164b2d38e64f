import { useState } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, type AlertProps } from '@components/index'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'

/** Says which networks don't answer, so that nobody takes their last known amounts for today's. */
export function OldAmountsNotice({
  networkIds: [networkId, ...others],
  onRetry,
  ...props
}: Omit<AlertProps, 'onRetry'> & { networkIds: string[]; onRetry: () => Promise<void> }) {
  const { formatMessage } = useIntl()
  const network = useNetwork({ networkId })
  const [isRetrying, setIsRetrying] = useState(false)
  if (!networkId) return null

  const retry = async () => {
    setIsRetrying(true)
    try {
      await onRetry()
    } finally {
      setIsRetrying(false)
    }
  }
  const name = network?.name ?? ''
  return (
    <RetryAlert
      type="default"
      renderTitle={() => (
        <SizableText size="$bodyMd" color="$textSubdued">
          {formatMessage(
            { id: ETranslations.wallet_old_amounts },
            { network: others.length > 0 ? `${name} +${others.length}` : name },
          )}
        </SizableText>
      )}
      onRetry={retry}
      isRetrying={isRetrying}
      {...props}
    />
  )
}
