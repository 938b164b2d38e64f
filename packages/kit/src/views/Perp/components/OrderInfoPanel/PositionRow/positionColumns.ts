import { ETranslations } from '@shared/locale/ETranslations'
import type { TableColumn } from '../List/CommonTableListView'

/** On wide windows, from left to right. */
export const positionColumns = {
  asset: { titleId: ETranslations.perp_token_selector_asset, minWidth: 140, align: 'left' },
  size: { titleId: ETranslations.perp_position_size, minWidth: 95, align: 'left' },
  entry: { titleId: ETranslations.perp_position_entry_price, minWidth: 70, align: 'left' },
  mark: { titleId: ETranslations.perp_position_current_price, minWidth: 80, align: 'left' },
  liquidation: { titleId: ETranslations.perp_position_liquidation_price, minWidth: 100, align: 'left' },
  profit: { titleId: ETranslations.perp_position_profit, minWidth: 115, align: 'left' },
  margin: { titleId: ETranslations.perp_position_margin, minWidth: 85, align: 'left' },
  funding: { titleId: ETranslations.perp_position_funding, minWidth: 60, align: 'left' },
  tpsl: { titleId: ETranslations.perp_tp_sl, minWidth: 115, align: 'left' },
  close: { titleId: ETranslations.perp_close_position, minWidth: 90, align: 'left' },
  share: { width: 32 },
} satisfies Record<string, TableColumn>
