/*
 * Draws the translated line that Holders and TransactionsHistory put above their rows as soon as
 * one listed item has isSimulated set.
 */
import { useIntl } from 'react-intl'
import { SizableText } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Some of those who are listed are nobody. */
export const SimulatedNote = () => {
  const { formatMessage } = useIntl()
  return (
    <SizableText size="$bodySm" color="$textSubdued" px="$5" pt="$2">
      {formatMessage({ id: ETranslations.market_simulated_traders })}
    </SizableText>
  )
}
