/*
 * Shows the margin mode of the current market in a panel field and opens the dialog that changes
 * it. The mode comes from the account's leverage data. A press hands over only the coin, and the
 * dialog reads the rest by itself.
 */
import { useIntl } from 'react-intl'
import { useInPageDialog } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { PanelField } from './PanelField'
import { showMarginModeDialog } from './showMarginModeDialog'
import { useAccountLeverage } from './useAccountLeverage'

/** Whether the shown market's position shares its margin with others. */
export function MarginModeSelector({
  disabled = false,
  isMobile,
}: {
  disabled?: boolean
  isMobile?: boolean
}) {
  const { formatMessage } = useIntl()
  // Taken here and passed on, since a hook can't be called within the press handler.
  const dialog = useInPageDialog()
  const { asset, activeAssetData } = useAccountLeverage()
  const isCross = activeAssetData?.leverage.type === 'cross'
  return (
    <PanelField
      label={formatMessage({ id: ETranslations.perp_margin_mode })}
      hasChevron
      isMobile={isMobile}
      disabled={disabled}
      onPress={() => showMarginModeDialog({ coin: asset.coin, dialog })}
    >
      {formatMessage({ id: isCross ? ETranslations.perp_trade_cross : ETranslations.perp_trade_isolated })}
    </PanelField>
  )
}
