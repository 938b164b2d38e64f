/*
 * Renders one translated line that tells how many addresses have been fetched out of the total;
 * both numbers are 0 when not given.
 */
import { useIntl } from 'react-intl'
import { SizableText } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export function BulkCopyAddressesProcessingInfo({
  progressCurrent = 0,
  progressTotal = 0,
}: {
  progressCurrent?: number
  progressTotal?: number
}) {
  const intl = useIntl()
  return (
    <SizableText size="$bodyLg" textAlign="center">
      {intl.formatMessage(
        { id: ETranslations.global_fetching_addresses },
        { current: progressCurrent, total: progressTotal },
      )}
    </SizableText>
  )
}
