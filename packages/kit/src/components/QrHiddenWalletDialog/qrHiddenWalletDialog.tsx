import { Dialog } from '@components/index'
import { EKelvraErrorClassNames } from '@shared/errors'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { TutorialsList } from '../TutorialsList/TutorialsList'

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

const standardWallet = () => ({
  title: format(ETranslations.create_qr_based_hidden_wallet_create_standard_wallet_title),
  description: format(ETranslations.create_qr_based_hidden_wallet_create_standard_wallet_desc),
})
const hiddenWallet = () => ({
  title: format(ETranslations.create_qr_based_hidden_wallet_create_hidden_wallet_title),
  description: format(ETranslations.create_qr_based_hidden_wallet_create_hidden_wallet_desc),
})

/** The hidden wallets of an air-gap device belong to its standard one, which has to be there before them. */
export const qrHiddenWalletDialog = {
  showDialog: (): void => {
    Dialog.show({
      title: format(ETranslations.create_qr_based_hidden_wallet_dialog_title),
      renderContent: <TutorialsList tutorials={[standardWallet(), hiddenWallet()]} />,
      showConfirmButton: false,
      onCancelText: format(ETranslations.global_close),
    })
  },

  showDialogIfErrorMatched: (error: unknown): void => {
    const className = EKelvraErrorClassNames.KelvraErrorAirGapStandardWalletRequiredWhenCreateHiddenWallet
    if (errorHelpers.isErrorByClassName({ error, className })) qrHiddenWalletDialog.showDialog()
  },

  showDialogForCreatingStandardWallet: ({ onConfirm }: { onConfirm: () => void }): void => {
    Dialog.show({
      ...standardWallet(),
      onConfirmText: format(ETranslations.global_continue),
      onConfirm,
      showCancelButton: false,
    })
  },
}
