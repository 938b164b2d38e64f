import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefusedPayment, TxRefusal } from '../types'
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
  (
    error: unknown,
    { hasNextNonce = false, isUncovered = false }: RefusedPayment = {},
  ): TxRefusal | undefined => {
    const words = readWords(error)
    if (words === undefined) return undefined
    for (const [kind, pattern, text] of rows) {
      const found = pattern.exec(words)
      if (!found) continue
      if (!text) return { kind }
      if (typeof text === 'function') return { kind, message: text(found) }
      // A higher fee replaces nothing here: made anew, the payment gets the next nonce, and both are paid.
      const isUnforeseen = hasNextNonce && text === ETranslations.send_refused_place_waiting
      const id = isUnforeseen ? ETranslations.send_refused_same_moment : text
      const isFinal = isUncovered && text === ETranslations.send_refused_balance
      return { kind, message: appLocale.intl.formatMessage({ id }), ...(isFinal && { isFinal }) }
    }
    return undefined
  }
