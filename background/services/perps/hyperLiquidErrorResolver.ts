import { appLocale } from '@shared/locale/appLocale'
import { groupDigits } from '@shared/numbers/groupDigits'

/** By language, then by the exchange's English text, in which `{name}` stands for what differs. */
type HyperLiquidErrorLocales = Record<string, Record<string, string>>

/** The exchange has none that is longer, and looking for the places in one takes long. */
const longestText = 1000

const placeholder = /\{(\w+)\}/g
const escapePattern = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, String.raw`\$&`)

/** Whole numbers may be ids. */
const writeValue = (value: string) => (value.includes('.') ? groupDigits(value) : value)

function fillIn({ text, pattern, translation }: { text: string; pattern: string; translation: string }) {
  const names = [...pattern.matchAll(placeholder)].map(([, name]) => name)
  const fixed = pattern.split(/\{\w+\}/).map(escapePattern)
  const values = new RegExp(`^${fixed.join('(.+?)')}$`, 's').exec(text)?.slice(1).map(writeValue)
  return values && translation.replace(placeholder, (own, name) => values[names.indexOf(name)] ?? own)
}

/** Says in the user's language what the exchange says in English. */
export function createHyperLiquidErrorResolver() {
  let locales: HyperLiquidErrorLocales | undefined
  let fetchLocales: (() => Promise<HyperLiquidErrorLocales | undefined>) | undefined

  return {
    /** Asked once a text is needed and no table has been given. */
    setLocaleProvider(provider: typeof fetchLocales) {
      fetchLocales = provider
    },
    updateLocales(table: HyperLiquidErrorLocales | undefined) {
      locales = table
    },
    /** What isn't in the table stays as it is. */
    async resolve(text: string): Promise<string> {
      if (text.length > longestText) return text
      locales ??= await fetchLocales?.().catch(() => undefined)
      const table = locales?.[appLocale.intl.locale] ?? {}
      for (const [pattern, translation] of Object.entries(table)) {
        const found = fillIn({ text, pattern, translation })
        if (found) return found
      }
      return text
    },
  }
}

export const hyperLiquidErrorResolver = createHyperLiquidErrorResolver()
