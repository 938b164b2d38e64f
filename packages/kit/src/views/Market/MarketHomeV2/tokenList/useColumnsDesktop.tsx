/*
 * Builds the columns of the wide table from the media flags, the currency sign and the hook's two
 * arguments. `figure` makes the plain numeric columns, while name, price change, trades and action
 * have cells of their own. A column without room stands as false in the list and is filtered out
 * at the end, which keeps the order readable in one place. The result is memoised and changes only
 * with the formatters, the currency, the flags, the network or the action.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, Skeleton, useMedia, type TableColumn } from '@components/index'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import { Figure } from './Figure'
import { getTokenAgeInfo } from './getTokenAgeInfo'
import type { MarketListToken } from './MarketListToken'
import { PriceChange } from './PriceChange'
import { RowAction, type RowActionKind } from './RowAction'
import { TokenIdentityItem } from './TokenIdentityItem'
import { Txns } from './Txns'

const renderSkeleton = () => <Skeleton width="$12" height="$4" />

/** As many figures as the window has room for. */
export function useColumnsDesktop(
  networkId?: string,
  action?: RowActionKind,
): TableColumn<MarketListToken>[] {
  const { formatMessage, formatNumber } = useIntl()
  const currency = useCurrencySymbol()
  const { gt2Md, gtLg, gtXl } = useMedia()
  return useMemo(() => {
    // Handed only to columns that show amounts of money. Traders and holders are counts and must
    // not carry a currency sign.
    const options = { formatterOptions: { currency } }
    // `dataIndex` both names the column and picks the value from the row, so the two can't drift
    // apart. The union keeps it to the fields that `Figure` is meant to show.
    const figure = (
      dataIndex: 'price' | 'marketCap' | 'liquidity' | 'turnover' | 'uniqueTraders' | 'holders',
      title: ETranslations,
      settings?: Pick<Parameters<typeof Figure>[0], 'formatter' | 'formatterOptions'>,
    ): TableColumn<MarketListToken> => ({
      title: formatMessage({ id: title }),
      dataIndex,
      columnWidth: 92,
      align: 'right',
      render: (_, token) => <Figure {...settings}>{token[dataIndex]}</Figure>,
      renderSkeleton,
    })
    // Undefined for an unknown age, which the name cell relies on to leave it out.
    const describeAge = ({ firstTradeTime }: MarketListToken) => {
      const age = getTokenAgeInfo(firstTradeTime)
      // The units of `TokenAgeInfo` are also valid unit names for `Intl.NumberFormat`, so a new
      // unit there must be one too. In English, 3 and 'hour' give "3 hr".
      return age && formatNumber(age.amount, { style: 'unit', unit: age.unit, unitDisplay: 'short' })
    }
    const columns: (TableColumn<MarketListToken> | false)[] = [
      {
        title: formatMessage({ id: ETranslations.market_token }),
        dataIndex: 'name',
        columnWidth: 160,
        columnProps: { flexGrow: 1, minWidth: 0 },
        // Either part of the second line may be missing: filtering before the join keeps a lone
        // name or age from getting a stray dot.
        render: (_, token) => (
          <TokenIdentityItem token={token} showNetworkIcon={!networkId}>
            <SizableText size="$bodySm" color="$textSubdued" numberOfLines={1} userSelect="none">
              {[cleanTokenName(token.name), describeAge(token)].filter(Boolean).join(' · ')}
            </SizableText>
          </TokenIdentityItem>
        ),
        renderSkeleton: () => <Skeleton width="$24" height="$4" />,
      },
      figure('price', ETranslations.global_price, { formatter: 'price', ...options }),
      {
        title: formatMessage({ id: ETranslations.perp_token_selector_24h_change }),
        dataIndex: 'change24h',
        columnWidth: 92,
        align: 'right',
        render: (_, token) => <PriceChange token={token} />,
        renderSkeleton,
      },
      gt2Md && figure('marketCap', ETranslations.market_market_cap, options),
      figure('liquidity', ETranslations.dexmarket_search_result_liq, options),
      figure('turnover', ETranslations.dexmarket_search_result_vol, options),
      gtLg && {
        title: formatMessage({ id: ETranslations.market_trades }),
        dataIndex: 'transactions',
        columnWidth: 88,
        align: 'right',
        render: (_, { transactions, walletInfo }) => (
          <Txns transactions={transactions} walletInfo={walletInfo} />
        ),
        renderSkeleton,
      },
      gtXl && figure('uniqueTraders', ETranslations.market_traders),
      gtXl && figure('holders', ETranslations.market_holders),
      {
        title: '',
        dataIndex: 'sortIndex',
        columnWidth: 40,
        align: 'right',
        // The cell needs the whole row and ignores its first argument: `sortIndex` merely fills
        // the column's `dataIndex`.
        render: (_, token) => <RowAction kind={action} token={token} />,
      },
    ]
    // Comparing with false also narrows the type to real columns. Of the ten entries, six remain
    // when none of the three width flags is set.
    return columns.filter((column) => column !== false)
  }, [formatMessage, formatNumber, currency, gt2Md, gtLg, gtXl, networkId, action])
}
