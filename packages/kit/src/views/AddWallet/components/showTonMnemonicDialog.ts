/*
 * Shows a translated dialog about importing a TON phrase and hands the caller's callback to it, so
 * the import goes on once the user confirms. The exit button and closing by a press on the overlay
 * are turned off.
 */
import { Dialog } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * Reads the locale at each call, so the dialog opens in the language that is set at that moment.
 */
const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/** Says what becomes of a phrase that isn't for all networks. */
export const showTonMnemonicDialog = ({ onConfirm }: { onConfirm: () => void }) =>
  Dialog.show({
    icon: 'LightBulbOutline',
    title: format(ETranslations.global_import_ton),
    description: format(ETranslations.global_import_ton_desc),
    showExitButton: false,
    dismissOnOverlayPress: false,
    onConfirm,
  })
