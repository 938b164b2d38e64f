/*
 * Gives each kind of secret its warning title; a kind without one fails type checking.
 */
import type { SecretKind } from '@shared/helpers/findSecret'
import { ETranslations } from '@shared/locale/ETranslations'

export const secretTitles: Record<SecretKind, ETranslations> = {
  phrase: ETranslations.explore_phrase_not_sent,
  privateKey: ETranslations.explore_key_not_sent,
}
