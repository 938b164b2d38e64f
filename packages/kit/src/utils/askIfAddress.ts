import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { askQuestion } from './askQuestion'

/** What is said of an address that may be a private key, before it is kept or leaves the phone. */
export const describeKeyOrAddress = () => {
  const { formatMessage } = appLocale.intl
  return {
    icon: 'ErrorOutline',
    tone: 'warning',
    title: formatMessage({ id: ETranslations.explore_key_not_sent }),
    description: formatMessage({ id: ETranslations.explore_key_or_address_desc }),
    onConfirmText: formatMessage({ id: ETranslations.explore_is_address }),
  } as const
}

export const askIfAddress = (): Promise<boolean> => askQuestion(describeKeyOrAddress())
