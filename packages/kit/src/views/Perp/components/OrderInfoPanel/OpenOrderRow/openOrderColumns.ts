import { ETranslations } from '@shared/locale/ETranslations'

/** On wide windows, from left to right. */
export const openOrderColumns = {
  asset: { titleId: ETranslations.perp_token_selector_asset, minWidth: 240, align: 'left' },
  size: { titleId: ETranslations.perp_position_size, minWidth: 120, align: 'left' },
  trigger: { titleId: ETranslations.perp_order_trigger_price, minWidth: 110, align: 'left' },
  price: { titleId: ETranslations.perp_orderbook_price, minWidth: 90, align: 'left' },
  stops: { titleId: ETranslations.perp_tp_sl, minWidth: 130, align: 'left' },
  value: { titleId: ETranslations.perp_position_value, minWidth: 90, align: 'left' },
  cancel: { titleId: undefined, width: 100, align: 'right' },
} as const
