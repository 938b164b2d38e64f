import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Button, IconButton, SizableText, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { Amount } from './Amount'
import { MarkPrice } from './MarkPrice'
import { PositionRowMobileHeader } from './PositionRowMobileHeader'
import type { PositionRowProps } from './PositionRowProps'
import { PositionSize } from './PositionSize'
import { PositionTpsl } from './PositionTpsl'

const Cell = ({ id, isLast, children }: { id: ETranslations; isLast?: boolean; children: ReactNode }) => (
  <YStack flex={1} minWidth={0} gap="$0.5" alignItems={isLast ? 'flex-end' : 'flex-start'}>
    <SizableText size="$bodySm" color="$textSubdued" textAlign={isLast ? 'right' : 'left'}>
      {useIntl().formatMessage({ id })}
    </SizableText>
    {children}
  </YStack>
)

const Price = ({ children = '--' }: { children?: string }) => (
  <SizableText size="$bodyMd" fontVariant="tabular-nums" numberOfLines={1}>
    {children}
  </SizableText>
)

/** A position as a card. */
export function PositionRowMobile(props: PositionRowProps) {
  const { coin, assetInfo, sizeInfo, priceInfo, otherInfo, isIsolatedMode } = props
  const { isSizeViewChange, onSizeViewChange, onAdjustMargin, onSetTpsl, onClosePosition } = props
  const { formatMessage } = useIntl()
  return (
    <YStack
      role="listitem"
      aria-label={coin}
      gap="$3"
      px="$5"
      py="$4"
      borderBottomWidth={1}
      borderColor="$borderSubdued"
    >
      <PositionRowMobileHeader {...props} />
      <XStack alignItems="baseline" justifyContent="space-between" gap="$3">
        <SizableText size="$bodyMd" color="$textSubdued" flexShrink={1}>
          {formatMessage({ id: ETranslations.perp_position_profit })}
        </SizableText>
        <XStack alignItems="baseline" gap="$2">
          <Amount size="$bodyLgMedium" color={otherInfo.profitColor}>
            {`${otherInfo.profitPlusOrMinus}$${otherInfo.profitFormatted}`}
          </Amount>
          <SizableText size="$bodyMd" color={otherInfo.profitColor} fontVariant="tabular-nums">
            {otherInfo.profitPercent}
          </SizableText>
        </XStack>
      </XStack>
      <XStack gap="$3">
        <Cell id={ETranslations.perp_position_size}>
          <PositionSize {...{ assetInfo, sizeInfo, isSizeViewChange, onSizeViewChange }} />
        </Cell>
        <Cell id={ETranslations.perp_position_margin}>
          <XStack alignItems="center" gap="$1">
            <Amount>{otherInfo.marginFormatted}</Amount>
            {isIsolatedMode && (
              <IconButton
                icon="PencilOutline"
                title={formatMessage({ id: ETranslations.perp_trading_adjust_margin })}
                variant="tertiary"
                width="$5"
                height="$5"
                iconSize="$4"
                hitSlop={12}
                onPress={onAdjustMargin}
              />
            )}
          </XStack>
        </Cell>
        <Cell id={ETranslations.perp_position_entry_price} isLast>
          <Price>{priceInfo.entryPriceFormatted}</Price>
        </Cell>
      </XStack>
      <XStack gap="$3">
        <Cell id={ETranslations.perp_position_funding}>
          <Amount color={otherInfo.fundingSinceOpenColor}>
            {`${otherInfo.fundingSinceOpenPlusOrMinus}$${otherInfo.fundingSinceOpenFormatted}`}
          </Amount>
        </Cell>
        <Cell id={ETranslations.perp_position_current_price}>
          <MarkPrice coin={coin} />
        </Cell>
        <Cell id={ETranslations.perp_position_liquidation_price} isLast>
          <Price>{priceInfo.liquidationPriceFormatted}</Price>
        </Cell>
      </XStack>
      <XStack alignItems="center" justifyContent="space-between" gap="$3">
        <SizableText size="$bodyMd" color="$textSubdued" flexShrink={1}>
          {formatMessage({ id: ETranslations.perp_tp_sl_position })}
        </SizableText>
        <PositionTpsl {...props} />
      </XStack>
      <XStack gap="$3">
        <Button size="small" flex={1} onPress={onSetTpsl}>
          {formatMessage({ id: ETranslations.perp_tp_sl })}
        </Button>
        <Button size="small" flex={1} onPress={() => onClosePosition('market')}>
          {formatMessage({ id: ETranslations.global_close })}
        </Button>
      </XStack>
    </YStack>
  )
}
