/*
 * Draws a position as one line of table cells, all fed from the shared row props. Each cell takes
 * its width and alignment from the same positionColumns entry that the list gets for its titles,
 * so cells must follow the order of that object. Funding, triggers and closing have components of
 * their own; the other cells are written out here. The mark price isn't among the props: MarkPrice
 * looks it up by coin, so a new price needn't redraw the row.
 */
import { useIntl } from 'react-intl'
import { IconButton, SizableText, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { Amount } from './Amount'
import { MarkPrice } from './MarkPrice'
import { positionColumns as columns } from './positionColumns'
import { PositionRowDesktopActions } from './PositionRowDesktopActions'
import { PositionRowDesktopCell as Cell } from './PositionRowDesktopCell'
import { PositionRowDesktopFunding } from './PositionRowDesktopFunding'
import { PositionRowDesktopTPSL } from './PositionRowDesktopTPSL'
import { LeverageTag, SideBadge } from './PositionRowMobileHeader'
import type { PositionRowProps } from './PositionRowProps'
import { PositionSize } from './PositionSize'

/** A position as a row of the table. */
export function PositionRowDesktop(props: PositionRowProps) {
  const { coin, side, assetInfo, sizeInfo, priceInfo, otherInfo, isIsolatedMode } = props
  // isSizeViewChange comes from the list, not from this row, so pressing the size here switches
  // the other rows too.
  const { isSizeViewChange, onSizeViewChange, onChangeAsset, onAdjustMargin, onShare } = props
  const { formatMessage } = useIntl()
  // Size, profit, margin and funding go through Amount and can be hidden; entry, mark and
  // liquidation prices and the profit percentage stay visible. With a size of 2.5 ETH the size
  // cell reads "2.5 ETH", or the position's value once dollars are chosen. A missing liquidation
  // price shows as "--". The margin can be edited only in isolated mode. The spread into
  // PositionRowDesktopTPSL hands over more than it needs, which does no harm, since the row props
  // have no columnConfig that could replace the one given before them.
  return (
    <XStack
      role="listitem"
      aria-label={coin}
      px="$5"
      gap="$2"
      minHeight="$12"
      minWidth="fit-content"
      hoverStyle={{ bg: '$bgHover' }}
    >
      <Cell columnConfig={columns.asset} role="button" gap="$2" onPress={onChangeAsset}>
        <SideBadge side={side} assetInfo={assetInfo} />
        <SizableText size="$bodyMdMedium">{assetInfo.assetSymbol}</SizableText>
        <LeverageTag assetInfo={assetInfo} />
      </Cell>
      <Cell columnConfig={columns.size}>
        <PositionSize onSizeViewChange={onSizeViewChange}>
          {isSizeViewChange ? sizeInfo.valueFormatted : `${sizeInfo.sizeFormatted} ${assetInfo.assetSymbol}`}
        </PositionSize>
      </Cell>
      <Cell columnConfig={columns.entry}>
        <SizableText fontVariant="tabular-nums">{priceInfo.entryPriceFormatted}</SizableText>
      </Cell>
      <Cell columnConfig={columns.mark}>
        <MarkPrice coin={coin} />
      </Cell>
      <Cell columnConfig={columns.liquidation}>
        <SizableText fontVariant="tabular-nums">{priceInfo.liquidationPriceFormatted ?? '--'}</SizableText>
      </Cell>
      <Cell columnConfig={columns.profit} gap="$2">
        <Amount color={otherInfo.profitColor}>
          {`${otherInfo.profitPlusOrMinus}$${otherInfo.profitFormatted}`}
        </Amount>
        <SizableText color={otherInfo.profitColor} fontVariant="tabular-nums">
          {otherInfo.profitPercent}
        </SizableText>
      </Cell>
      <Cell columnConfig={columns.margin}>
        <Amount>{otherInfo.marginFormatted}</Amount>
        {isIsolatedMode && (
          <IconButton
            icon="PencilOutline"
            title={formatMessage({ id: ETranslations.perp_trading_adjust_margin })}
            variant="tertiary"
            size="small"
            iconSize="$4"
            onPress={onAdjustMargin}
          />
        )}
      </Cell>
      <PositionRowDesktopFunding columnConfig={columns.funding} {...{ otherInfo, assetInfo }} />
      <PositionRowDesktopTPSL columnConfig={columns.tpsl} {...props} />
      <PositionRowDesktopActions columnConfig={columns.close} onClosePosition={props.onClosePosition} />
      <Cell columnConfig={columns.share}>
        <IconButton
          icon="ShareOutline"
          title={formatMessage({ id: ETranslations.explore_share })}
          variant="tertiary"
          size="small"
          onPress={onShare}
        />
      </Cell>
    </XStack>
  )
}
