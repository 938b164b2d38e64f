/*
 * Splits the networks that don't answer into those with known amounts and those without, and gives
 * each group its own text inside one alert with a retry button. The alert is busy for as long as
 * the caller's retry runs.
 */
import { useState } from 'react'
import { SizableText, type AlertProps } from '@components/index'
import { RetryAlert } from '@kit/components/RetryAlert/RetryAlert'
import { useUntoldText } from '@kit/hooks/useUntoldText'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * A component per group, so that each runs the hook for itself and draws nothing when it gets no
 * text.
 */
function NetworksNote(networks: { textId: ETranslations; networkIds: string[] }) {
  const text = useUntoldText(networks)
  if (!text) return null
  return (
    <SizableText size="$bodyMd" color="$textSubdued">
      {text}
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
  // Stands after the hook, which has to run on every render, also when the list is empty.
  if (networkIds.length === 0) return null

  // The busy state ends even if onRetry rejects; the rejection still goes on to whoever called
  // retry.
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
          <NetworksNote
            textId={ETranslations.wallet_old_amounts}
            networkIds={networkIds.filter(checkIsKnown)}
          />
          <NetworksNote
            textId={ETranslations.wallet_unknown_amounts}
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
