import traderTexts from './traderTexts.json'

type Language = keyof typeof traderTexts

const isKnown = (locale: string): locale is Language => Object.hasOwn(traderTexts, locale)

/** What the exchange and the bridge tell users, in their language. */
export const sayToTrader = ({
  locale = '',
  text,
  ...values
}: {
  locale?: string
  text: keyof (typeof traderTexts)['en-US']
  provider?: string
  /** Of tokens, or of networks. */
  from?: string
  to?: string
  amount?: string
}): string => {
  const texts = traderTexts[isKnown(locale) ? locale : 'en-US']
  return Object.entries(values).reduce(
    (said, [name, value]) => said.replaceAll(`{${name}}`, () => value),
    texts[text],
  )
}
