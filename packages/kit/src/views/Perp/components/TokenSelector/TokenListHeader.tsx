/*
 * Holds the titles of the selector's columns and draws them as sortable cells, in one line for
 * wide screens and wrapping for phones. The widths are shared with the cells of
 * PerpTokenSelectorRow, which keeps titles and figures aligned.
 */
import { XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { SortableHeaderCell } from './SortableHeaderCell'

/**
 * They add up to 680, which leaves 20 of the popover's 700 for the padding at both sides. A wider
 * column needs a wider popover.
 */
export const columnWidths = {
  name: 150,
  markPrice: 100,
  change24hPercent: 120,
  fundingRate: 100,
  volume24h: 100,
  openInterest: 110,
} as const

const labels = {
  name: ETranslations.perp_token_selector_asset,
  markPrice: ETranslations.perp_token_selector_last_price,
  change24hPercent: ETranslations.perp_token_selector_24h_change,
  fundingRate: ETranslations.perp_position_funding,
  volume24h: ETranslations.perp_token_selector_volume,
  openInterest: ETranslations.perp_token_bar_open_Interest,
} as const

/**
 * The order has to be that of the cells in DesktopRow, since nothing but position ties a title to
 * its figures.
 */
const fields = ['name', 'markPrice', 'change24hPercent', 'fundingRate', 'volume24h', 'openInterest'] as const

/** Of wide screens. */
export const TokenListHeader = () => (
  <XStack role="row" px="$2.5" borderBottomWidth={1} borderColor="$borderSubdued">
    {fields.map((field) => (
      <SortableHeaderCell key={field} field={field} label={labels[field]} width={columnWidths[field]} />
    ))}
  </XStack>
)

/**
 * Funding and open interest are left out because MobileRow doesn't draw them.
 */
const mobileFields = ['name', 'volume24h', 'markPrice', 'change24hPercent'] as const

/** What a phone's rows show. */
export const TokenListHeaderMobile = () => (
  <XStack
    role="row"
    px="$5"
    columnGap="$2"
    flexWrap="wrap"
    justifyContent="space-between"
    borderBottomWidth={1}
    borderColor="$borderSubdued"
  >
    {mobileFields.map((field) => (
      <SortableHeaderCell key={field} field={field} label={labels[field]} />
    ))}
  </XStack>
)
