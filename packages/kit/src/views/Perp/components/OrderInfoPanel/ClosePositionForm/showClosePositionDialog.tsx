/*
 * Puts the form that closes a position into a dialog and returns the instance. The dialog's own
 * footer is off because the form brings its button.
 */
import { Dialog, type DialogInstance } from '@components/index'
import type { PerpsPosition } from '@kit/states/jotai/contexts/perps'
import type { ClosingType } from '@kit/states/jotai/contexts/perps/planClosing'
import { PerpsProviderMirror } from '@kit/views/Perp/PerpsProviderMirror'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { ClosePositionForm } from './ClosePositionForm'

export function showClosePositionDialog(request: {
  position: PerpsPosition['position']
  type: ClosingType
}): DialogInstance {
  // The form closes this same dialog through `onClose`, which reads the constant and so may only
  // run after `show` has returned.
  const dialog = Dialog.show({
    title: appLocale.intl.formatMessage({ id: ETranslations.perp_close_position_title }),
    disableDrag: true,
    showFooter: false,
    renderContent: (
      <PerpsProviderMirror>
        <ClosePositionForm {...request} onClose={() => void dialog.close()} />
      </PerpsProviderMirror>
    ),
  })
  return dialog
}
