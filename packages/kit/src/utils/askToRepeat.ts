import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { askQuestion } from './askQuestion'

/** `description` tells what was sent already. */
export const askToRepeat = (description: string, isWanted?: () => boolean): Promise<boolean> =>
  askQuestion({
    isWanted,
    icon: 'ErrorOutline',
    tone: 'warning',
    title: appLocale.intl.formatMessage({ id: ETranslations.send_same_title }),
    description,
    onConfirmText: appLocale.intl.formatMessage({ id: ETranslations.send_again }),
  })
