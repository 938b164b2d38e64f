/*
 * Builds the columns of the narrow table: the token, its price and the row's action. On an `xs`
 * screen the price column is dropped, and price and change move into the token's cell, which
 * otherwise shows the turnover. So the flag decides both which columns exist and what the first
 * one holds, and the two choices have to stay in step.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { Skeleton, useMedia, YStack, type TableColumn } from '@components/index'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { ETranslations } from '@shared/locale/ETranslations'
import { Figure } from './Figure'
import type { MarketListToken } from './MarketListToken'
import { PriceChange } from './PriceChange'
import { RowAction, type RowActionKind } from './RowAction'
import { TokenIdentityItem } from './TokenIdentityItem'

/** Two lines a row, so that a phone shows what matters without scrolling sideways. */
export function useColumnsMobile(networkId?: string, action?: RowActionKind): TableColumn<MarketListToken>[] {
  const { formatMessage } = useIntl()
  const currency = useCurrencySymbol()
  const { xs } = useMedia()
  // `xs` has to be among the dependencies, or turning the device could leave the price in both
  // places or in neither.
  return useMemo(() => {
    const text = (id: ETranslations) => formatMessage({ id })
    const options = { formatterOptions: { currency } }
    const columns: (TableColumn<MarketListToken> | false)[] = [
      {
        title: `${text(ETranslations.market_token)} / ${text(ETranslations.dexmarket_search_result_vol)}`,
        dataIndex: 'turnover',
        columnWidth: 0,
        columnProps: { flexGrow: 1, minWidth: 0 },
        // The price must stand here on `xs`, as no other column shows it then. With the price
        // column present, the line is free for the turnover.
        render: (_, token) => (
          <TokenIdentityItem token={token} showNetworkIcon={!networkId}>
            {xs ? (
              <>
                <Figure formatter="price" textAlign="left" {...options}>
                  {token.price}
                </Figure>
                <PriceChange token={token} />
              </>
            ) : (
              <Figure color="$textSubdued" textAlign="left" {...options}>
                {token.turnover}
              </Figure>
            )}
          </TokenIdentityItem>
        ),
        renderSkeleton: () => <Skeleton width="$24" height="$4" />,
      },
      !xs && {
        title: text(ETranslations.global_price),
        dataIndex: 'price',
        columnWidth: 120,
        align: 'right',
        // Price and change share a cell, which spares the separate change column of the wide
        // table.
        render: (_, token) => (
          <YStack alignItems="flex-end" minWidth={0}>
            <Figure size="$bodyLgMedium" formatter="price" {...options}>
              {token.price}
            </Figure>
            <PriceChange token={token} />
          </YStack>
        ),
        renderSkeleton: () => <Skeleton width="$16" height="$4" />,
      },
      {
        title: '',
        dataIndex: 'sortIndex',
        columnWidth: 40,
        align: 'right',
        columnProps: { mr: '$-2' },
        // Takes only the row: the value under `sortIndex` isn't used.
        render: (_, token) => <RowAction kind={action} token={token} />,
      },
    ]
    // Leaves two columns on `xs` and three otherwise.
    return columns.filter((column) => column !== false)
  }, [formatMessage, currency, xs, networkId, action])
}
