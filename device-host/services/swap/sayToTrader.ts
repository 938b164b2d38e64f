/*
 * Picks a text by language, falling back to en-US, and fills its gaps with names and a formatted
 * amount.
 */
import BigNumber from 'bignumber.js'
import { writeFigure, type Reader } from '../writeFigure'
import traderTexts from './traderTexts.json'

type Language = keyof typeof traderTexts

const isKnown = (locale: string): locale is Language => Object.hasOwn(traderTexts, locale)

/** What the exchange and the bridge tell users, in their language. */
export const sayToTrader = ({
  locale = '',
  figureLocale,
  text,
  amount,
  ...names
}: Reader & {
  text: keyof (typeof traderTexts)['en-US']
  provider?: string
  /** Of tokens, or of networks. */
  from?: string
  to?: string
  amount?: string
}): string => {
  const language = isKnown(locale) ? locale : 'en-US'
  // Without an amount this spreads to nothing, and an {amount} gap would stay as it is.
  const figures = amount && {
    amount: writeFigure(new BigNumber(amount), { locale: language, figureLocale }),
  }
  // A function as replacement keeps a "$&" in a name from being read as a pattern.
  return Object.entries({ ...names, ...figures }).reduce(
    (said, [name, value]) => said.replaceAll(`{${name}}`, () => value),
    traderTexts[language][text],
  )
}
