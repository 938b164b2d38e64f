/*
 * Chooses the narrow or the wide set of columns by the `md` media flag.
 */
import { useMemo } from 'react'
import { useMedia, type TableColumn } from '@components/index'
import type { MarketListToken } from './MarketListToken'
import type { RowActionKind } from './RowAction'
import { useColumnsDesktop } from './useColumnsDesktop'
import { useColumnsMobile } from './useColumnsMobile'

/** Without a network, each row shows its own. */
export function useMarketTokenColumns(
  networkId?: string,
  action?: RowActionKind,
): TableColumn<MarketListToken>[] {
  // Both hooks run on each render, whichever set is shown, because React needs the same hooks in
  // the same order.
  const desktop = useColumnsDesktop(networkId, action)
  const mobile = useColumnsMobile(networkId, action)
  const { md } = useMedia()
  return useMemo(() => (md ? mobile : desktop), [md, mobile, desktop])
}
