/*
 * Gives the texts for users in the language of a request. loadWords fetches the one translation it
 * needs and returns say, which fills the gaps of a text, and sayTime, which words a duration.
 */
import type { Reader } from '../writeFigure'
import english from './words/en-US.json'

type WordKey = keyof typeof english

/** Words the texts for users, in the language of the request. */
export type Words = {
  say: (key: WordKey, values?: Record<string, string | number>) => string
  /** "2 minutes" */
  sayTime: (seconds: number) => string
  /** By which figures are written. */
  figureLocale: string
}

const translations = import.meta.glob<typeof english>('./words/*.json', { import: 'default' })

/** English for languages that aren't known. */
export const loadWords = async ({ locale = 'en-US', figureLocale }: Reader): Promise<Words> => {
  const file = `./words/${locale}.json`
  // Also steers how Intl writes units, so that an unknown locale gets English units along with the
  // English texts.
  const language = file in translations ? locale : 'en-US'
  const texts = (await translations[file]?.()) ?? english
  const sayCount = (count: number, unit: string) =>
    new Intl.NumberFormat(language, { style: 'unit', unit, unitDisplay: 'long' }).format(count)
  return {
    figureLocale: figureLocale ?? language,
    // A gap without a value stays as it is, braces included.
    say: (key, values = {}) =>
      texts[key].replaceAll(/\{(\w+)\}/g, (gap, name: string) => String(values[name] ?? gap)),
    sayTime: (seconds) => {
      // Rounded up before splitting, so 59.2 seconds become 1 minute and not 60 seconds. Parts of
      // zero are left out: 120 gives just the minutes.
      const whole = Math.ceil(seconds)
      const [minutes, rest] = [Math.floor(whole / 60), whole % 60]
      const parts = [minutes > 0 && sayCount(minutes, 'minute'), rest > 0 && sayCount(rest, 'second')]
      return parts.filter((part) => part !== false).join(' ') || sayCount(0, 'second')
    },
  }
}
