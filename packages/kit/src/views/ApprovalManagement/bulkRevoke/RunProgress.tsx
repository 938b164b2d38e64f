/*
 * Shows a run's progress in two measures: the words count the transactions that succeeded, the bar
 * those whose turn is over.
 */
import { useIntl } from 'react-intl'
import { Progress, SizableText, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RevokeStep } from './createRevokeRun'
import { ERevokeTxStatus } from './ERevokeTxStatus'

const { Failed, Pending, Skipped, Succeeded } = ERevokeTxStatus
/**
 * Pending counts as over because nothing more is sent for it. With Succeeded, Pending, Failed and
 * Processing, count is 1 of 4 while the bar stands at 75.
 */
const isOver = ({ status }: RevokeStep) =>
  status !== undefined && [Failed, Pending, Skipped, Succeeded].includes(status)

/** How far a run has come. */
export function RunProgress({ steps }: { steps: RevokeStep[] }) {
  const { formatMessage } = useIntl()
  const total = steps.length
  const count = steps.filter(({ status }) => status === Succeeded).length
  return (
    <YStack gap="$3" mx="$5" my="$2" p="$4" borderRadius="$3" bg="$bgSubdued">
      <SizableText role="status" size="$bodyLgMedium" fontVariant="tabular-nums">
        {formatMessage({ id: ETranslations.wallet_approval_bulk_revoke_progress }, { count, total })}
      </SizableText>
      <Progress size="medium" value={(steps.filter(isOver).length / total) * 100} />
    </YStack>
  )
}
