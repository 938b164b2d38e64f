/*
 * Opens the dialog in which a drafted order is confirmed; the footer is off because the content
 * brings its own button.
 */
import type { useInPageDialog } from '@components/index'
import { PerpsProviderMirror } from '@kit/views/Perp/PerpsProviderMirror'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { OrderDraft } from '../order/draftOrder'
import { OrderConfirmContent } from './OrderConfirmContent'

/**
 * A plain function and no hook, so the title comes from `appLocale` and not from `useIntl`.
 */
export const showOrderConfirmDialog = ({
  order,
  dialog,
}: {
  /** With the side that was pressed. */
  order: OrderDraft
  /**
   * The caller gets it from the hook, which can't be called here.
   */
  dialog: ReturnType<typeof useInPageDialog>
}) =>
  dialog.show({
    title: appLocale.intl.formatMessage({ id: ETranslations.perp_confirm_order }),
    showFooter: false,
    renderContent: (
      <PerpsProviderMirror>
        <OrderConfirmContent order={order} />
      </PerpsProviderMirror>
    ),
  })
