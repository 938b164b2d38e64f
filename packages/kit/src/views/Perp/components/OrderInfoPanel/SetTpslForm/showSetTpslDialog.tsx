/*
 * Shows SetTpslForm in a dialog, inside the perps provider that its state hooks read from. The
 * form brings its own confirm button, so the dialog's footer is off.
 */
import { Dialog, type DialogInstance } from '@components/index'
import { PerpsProviderMirror } from '@kit/views/Perp/PerpsProviderMirror'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { SetTpslForm, type SetTpslFormProps } from './SetTpslForm'

export function showSetTpslDialog(
  market: Pick<SetTpslFormProps, 'coin' | 'szDecimals' | 'assetId'>,
): DialogInstance {
  // Taken from appLocale because this is a plain function, called from a press, where the useIntl
  // hook can't be used.
  const { formatMessage } = appLocale.intl
  const dialog = Dialog.show({
    title: formatMessage({ id: ETranslations.perp_tp_sl_position }),
    description: formatMessage({ id: ETranslations.perp_tp_sl_position_desc }),
    showFooter: false,
    renderContent: (
      <PerpsProviderMirror>
        <SetTpslForm {...market} onClose={() => void dialog.close()} />
      </PerpsProviderMirror>
    ),
  })
  return dialog
}
