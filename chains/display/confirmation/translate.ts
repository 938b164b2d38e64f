import { appLocale } from '@shared/locale/appLocale'
import type { ETranslations } from '@shared/locale/ETranslations'

/** Displays carry finished texts, like those from the server. */
export const translate = (id: ETranslations): string => appLocale.intl.formatMessage({ id })
