/*
 * Opens a dialog around the margin form for one coin and returns its instance, so that the caller
 * can close it as well as the form.
 */
import { Dialog, type DialogInstance } from '@components/index'
import { PerpsProviderMirror } from '@kit/views/Perp/PerpsProviderMirror'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { AdjustPositionMarginForm } from './AdjustPositionMarginForm'

export function showAdjustPositionMarginDialog({ coin }: { coin: string }): DialogInstance {
  // `onClose` reads `dialog`, so it may only run once `show` has returned.
  const dialog = Dialog.show({
    title: appLocale.intl.formatMessage({ id: ETranslations.perp_trading_adjust_margin }),
    showFooter: false,
    renderContent: (
      <PerpsProviderMirror>
        <AdjustPositionMarginForm coin={coin} onClose={() => void dialog.close()} />
      </PerpsProviderMirror>
    ),
  })
  return dialog
}
