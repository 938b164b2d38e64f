/*
 * Opens the margin mode dialog for one coin. It is a plain function, so the title comes from
 * `appLocale` and the caller hands in the dialog from its own hook. The footer is off, which
 * leaves the controls to the content.
 */
import type { useInPageDialog } from '@components/index'
import { PerpsProviderMirror } from '@kit/views/Perp/PerpsProviderMirror'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { MarginModeContent } from './MarginModeContent'

export const showMarginModeDialog = ({
  coin,
  dialog,
}: {
  coin: string
  dialog: ReturnType<typeof useInPageDialog>
}) =>
  dialog.show({
    title: appLocale.intl.formatMessage({ id: ETranslations.perp_margin_mode }),
    showFooter: false,
    renderContent: (
      <PerpsProviderMirror>
        <MarginModeContent coin={coin} />
      </PerpsProviderMirror>
    ),
  })
