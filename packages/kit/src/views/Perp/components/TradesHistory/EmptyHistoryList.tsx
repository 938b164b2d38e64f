/*
 * Fills a history list that has no entries with a clock icon and two texts, translated here from
 * the ids the caller passes.
 */
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import type { ETranslations } from '@shared/locale/ETranslations'

/** Says what will stand there. */
export function EmptyHistoryList({ titleId, textId }: Record<'titleId' | 'textId', ETranslations>) {
  const { formatMessage } = useIntl()
  return (
    <Empty
      icon="ClockTimeHistoryOutline"
      title={formatMessage({ id: titleId })}
      description={formatMessage({ id: textId })}
    />
  )
}
