import { useState } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, type AlertProps } from '@components/index'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'

function NetworksNote({ id, networkIds }: { id: ETranslations; networkIds: string[] }) {
  const { formatMessage } = useIntl()
  const [networkId, ...others] = networkIds
  const { name = '' } = useNetwork({ networkId }) ?? {}
  if (!networkId) return null
  return (
    <SizableText size="$bodyMd" color="$textSubdued">
      {formatMessage({ id }, { network: others.length > 0 ? `${name} +${others.length}` : name })}
    </SizableText>
  )
}

/** Says which networks don't answer, so that nobody takes their last known amounts for today's, or none for nothing. */
export function OldAmountsNotice({
  networkIds,
  checkIsKnown,
  onRetry,
  ...props
}: Omit<AlertProps, 'onRetry'> & {
  networkIds: string[]
  /** Whether amounts of that network are shown. */
  checkIsKnown: (networkId: string) => boolean
  onRetry: () => Promise<void>
}) {
  const [isRetrying, setIsRetrying] = useState(false)
  if (networkIds.length === 0) return null

  const retry = async () => {
    setIsRetrying(true)
    try {
      await onRetry()
    } finally {
      setIsRetrying(false)
    }
  }
  return (
    <RetryAlert
      type="default"
      renderTitle={() => (
        <>
          <NetworksNote id={ETranslations.wallet_old_amounts} networkIds={networkIds.filter(checkIsKnown)} />
          <NetworksNote
            id={ETranslations.wallet_unknown_amounts}
            networkIds={networkIds.filter((networkId) => !checkIsKnown(networkId))}
          />
        </>
      )}
      onRetry={retry}
      isRetrying={isRetrying}
      {...props}
    />
  )
}
