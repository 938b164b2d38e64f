import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { secretTitles } from '@kit/utils/browser/secretTitles'
import type { SecretKind } from '@shared/helpers/findSecret'
import { ETranslations } from '@shared/locale/ETranslations'

/** Stands in the place of results, for who has put a secret into a search. */
export function SecretNotSent({ kind }: { kind: SecretKind }) {
  const { formatMessage } = useIntl()
  return (
    <Alert
      mx="$5"
      type="critical"
      icon="ErrorOutline"
      title={formatMessage({ id: secretTitles[kind] })}
      description={formatMessage({ id: ETranslations.explore_phrase_not_sent_desc })}
    />
  )
}
