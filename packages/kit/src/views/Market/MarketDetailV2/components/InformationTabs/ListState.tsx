/*
 * Chooses what an empty list shows, from two flags: a message, a failure with a retry, or
 * placeholder rows. The lists pass it as their ListEmptyComponent, so it gives way once there are
 * rows.
 */
import { useIntl } from 'react-intl'
import { SizableText, Skeleton, XStack, YStack } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * Means that an answer has come, even an empty one, not that there are rows.
 */
type ListStateProps = {
  isLoaded: boolean
  hasFailed: boolean
  onRetry: () => unknown
  /** How many rows will stand there, roughly. */
  rows: number
}

/** Stands in the place of rows: they are on their way, can't be had, or there are none. */
export function ListState({ isLoaded, hasFailed, onRetry, rows }: ListStateProps) {
  const { formatMessage } = useIntl()
  // Asked before hasFailed: once an empty answer is known, a later refresh that fails doesn't
  // replace the message with an error.
  if (isLoaded) {
    return (
      <SizableText size="$bodyLg" color="$textSubdued" textAlign="center" p="$10">
        {formatMessage({ id: ETranslations.dexmarket_details_nodata })}
      </SizableText>
    )
  }
  if (hasFailed) return <EmptyLoadFailure onRetry={onRetry} />
  // Neither loaded nor failed, so still waiting. With rows at 5, five pairs of grey lines stand
  // here, and UntilAnswered gets the same retry as the failure.
  return (
    <UntilAnswered onRetry={onRetry}>
      <YStack px="$5" py="$2">
        {Array.from({ length: rows }, (_, row) => (
          <XStack key={row} py="$2" justifyContent="space-between">
            <YStack>
              <Skeleton.BodyMd />
              <Skeleton.BodySm />
            </YStack>
            <YStack alignItems="flex-end">
              <Skeleton.BodyMd />
              <Skeleton.BodySm />
            </YStack>
          </XStack>
        ))}
      </YStack>
    </UntilAnswered>
  )
}
