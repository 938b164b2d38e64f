import { appLocale } from '@shared/locale/appLocale'
import type { ETranslations } from '@shared/locale/ETranslations'
import type { TxRefusal } from '../types'
import { readNodeWords } from './readNodeWords'

type Row = [kind: TxRefusal['kind'], words: RegExp, text?: ETranslations]

/** Tells by a node's own words, in small letters, what it has against a transaction. The first row that fits holds. */
export const createRefusalReader =
  (rows: Row[], readWords: (error: unknown) => string | undefined = readNodeWords) =>
  (error: unknown): TxRefusal | undefined => {
    const words = readWords(error)
    const [kind, , id] = rows.find(([, pattern]) => words !== undefined && pattern.test(words)) ?? []
    return kind && { kind, ...(id && { message: appLocale.intl.formatMessage({ id }) }) }
  }
