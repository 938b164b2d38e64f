import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Stands in the place of results, for who has put a recovery phrase into a search. */
export function PhraseNotSent() {
  const { formatMessage } = useIntl()
  return (
    <Alert
      mx="$5"
      type="critical"
      icon="ErrorOutline"
      title={formatMessage({ id: ETranslations.explore_phrase_not_sent })}
      description={formatMessage({ id: ETranslations.explore_phrase_not_sent_desc })}
    />
  )
}
