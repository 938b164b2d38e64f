import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { CoveredPhrase } from './CoveredPhrase'
import { PhraseWordColumns } from './PhraseWordColumns'

type RecoveryPhraseWordsProps = {
  /** Called when the user wants to see the words. */
  readWords: () => Promise<string[]>
  onReveal?: () => void
}

// As high as the words that take its place.
const covered = Array.from({ length: 12 }, () => '\u00a0')

/** The words of a phrase, covered until the user asks for them. */
export function RecoveryPhraseWords(props: RecoveryPhraseWordsProps) {
  const intl = useIntl()
  return (
    <CoveredPhrase
      {...props}
      label={intl.formatMessage({ id: ETranslations.onboarding_phrase_show_title })}
      renderWords={(words) => <PhraseWordColumns words={words} />}
      cover={<PhraseWordColumns words={covered} />}
    />
  )
}
