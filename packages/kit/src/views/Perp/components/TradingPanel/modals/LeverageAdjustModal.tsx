/*
 * Shows the leverage of the current market and opens the dialog that changes it. The value comes
 * from the account's data, else from the market's maximum, else it is 1. Nothing is drawn without
 * an account or a market.
 */
import { useIntl } from 'react-intl'
import { useInPageDialog } from '@components/index'
import { PerpsProviderMirror } from '@kit/views/Perp/PerpsProviderMirror'
import { ETranslations } from '@shared/locale/ETranslations'
import { LeverageContent } from './LeverageContent'
import { PanelField } from './PanelField'
import { useAccountLeverage } from './useAccountLeverage'

/**
 * Limits only the dialog, while the market's own maximum is unknown. The shown leverage doesn't
 * use it.
 */
const fallbackMaxLeverage = 25

/** The leverage of the shown market, which a press changes. */
export function LeverageAdjustModal({ isMobile = false }: { isMobile?: boolean }) {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const { accountAddress, asset, activeAssetData } = useAccountLeverage()
  if (!accountAddress || !asset.coin) return null

  const maxLeverage = asset.universe?.maxLeverage
  const leverage = activeAssetData?.leverage.value ?? maxLeverage ?? 1
  const adjust = () => {
    // Until the account's data is there, a press does nothing, for the dialog needs its address
    // and margin mode.
    if (!activeAssetData) return
    // The content is built at the press, so the dialog keeps the market and leverage of that
    // moment.
    dialog.show({
      title: formatMessage({ id: ETranslations.perp_trading_adjust_leverage }),
      showFooter: false,
      renderContent: (
        <PerpsProviderMirror>
          <LeverageContent
            initialValue={leverage}
            maxLeverage={maxLeverage ?? fallbackMaxLeverage}
            tokenInfo={asset}
            activeAssetData={activeAssetData}
          />
        </PerpsProviderMirror>
      ),
    })
  }
  const label = formatMessage({ id: ETranslations.perp_leverage })
  return (
    <PanelField label={label} isMobile={isMobile} onPress={adjust}>
      {isMobile ? `${leverage}x` : `${label} ${leverage}x`}
    </PanelField>
  )
}
