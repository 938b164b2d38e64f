import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { LOCALES_OPTION, type LocaleCode } from '@shared/locale/LOCALES_OPTION'

export type LocaleOption = { label: string; value: LocaleCode | 'system' }

/** The languages to choose from. The first follows the device's. */
export function useLocaleOptions(): readonly LocaleOption[] {
  const intl = useIntl()
  return useMemo(
    () => [
      { label: intl.formatMessage({ id: ETranslations.global_auto }), value: 'system' },
      ...LOCALES_OPTION,
    ],
    [intl],
  )
}
