/*
 * Shows an alert with the end time of a limited period, judged by the moment the caller passes in
 * and not by a clock of its own.
 */
import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ProtocolDetailsV2Data } from '@shared/types/earnDetails'
import { EarnText } from '../../Staking/components/EarnText'

type CountDownCalendarAlertProps = Pick<ProtocolDetailsV2Data, 'countDownAlert'> & {
  /** In milliseconds. */
  now: number
}

/** Something that ends soon, while it lasts. */
export function CountDownCalendarAlert({ countDownAlert, now }: CountDownCalendarAlertProps) {
  const { formatMessage, formatDate } = useIntl()
  if (!countDownAlert) return null
  const { startTime, endTime, description } = countDownAlert
  // The start belongs to the period and the end doesn't: from 1000 to 2000, it shows at 1000 and
  // 1999, but not at 2000. A missing time hides it too.
  if (!startTime || !endTime || now < startTime || now >= endTime) return null
  const until = formatDate(endTime, { dateStyle: 'medium', timeStyle: 'short' })
  return (
    <Alert
      icon="ClockTimeHistoryOutline"
      renderTitle={(look) => <EarnText text={description} {...look} />}
      description={formatMessage({ id: ETranslations.earn_until_time }, { time: until })}
    />
  )
}
