import { appLocale } from '@shared/locale/appLocale'
import type { ETranslations } from '@shared/locale/ETranslations'
import type { TxRefusal } from '../types'
import { readNodeWords } from './readNodeWords'

/** What to tell the user is a text, or made of what the words say. */
type Row = [
  kind: TxRefusal['kind'],
  words: RegExp,
  text?: ETranslations | ((found: RegExpExecArray) => string),
]

/** Tells by a node's own words, in small letters, what it has against a transaction. The first row that fits holds. */
export const createRefusalReader =
  (rows: Row[], readWords: (error: unknown) => string | undefined = readNodeWords) =>
  (error: unknown): TxRefusal | undefined => {
    const words = readWords(error)
    if (words === undefined) return undefined
    for (const [kind, pattern, text] of rows) {
      const found = pattern.exec(words)
      if (!found) continue
      if (!text) return { kind }
      return {
        kind,
        message: typeof text === 'function' ? text(found) : appLocale.intl.formatMessage({ id: text }),
      }
    }
    return undefined
  }
