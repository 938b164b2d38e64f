import { Dialog } from '@components/index'
import { EMnemonicType } from '@shared/enums/mnemonicType'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/** For words that are a phrase of either kind: the wrong one would show an empty wallet. */
export const askPhraseOrigin = ({ onAnswer }: { onAnswer: (mnemonicType: EMnemonicType) => void }) =>
  Dialog.show({
    icon: 'LightBulbOutline',
    title: format(ETranslations.onboarding_phrase_origin),
    description: format(ETranslations.onboarding_phrase_origin_desc),
    // Neither is the likelier one.
    confirmButtonProps: { variant: 'secondary' },
    onConfirmText: format(ETranslations.onboarding_phrase_origin_ton),
    onConfirm: () => onAnswer(EMnemonicType.TON),
    onCancelText: format(ETranslations.onboarding_phrase_origin_other),
    onCancel: () => onAnswer(EMnemonicType.BIP39),
  })
