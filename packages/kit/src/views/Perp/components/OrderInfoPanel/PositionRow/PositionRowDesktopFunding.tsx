/*
 * Shows the funding since the position was opened, and in a tooltip the same figure beside those
 * for all time and since the last change. Signs, amounts and colors arrive ready from
 * describePosition, so nothing is calculated here.
 */
import { useIntl } from 'react-intl'
import { SizableText, Tooltip, YStack, type ColorValue } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { Amount } from './Amount'
import { PositionRowDesktopCell } from './PositionRowDesktopCell'
import type { DesktopCell, PositionRowProps } from './PositionRowProps'

/**
 * Only the figure is wrapped in Amount, so the label can still be read when the user hides
 * amounts.
 */
const Line = ({ label, color, children }: { label: string; color: ColorValue; children: string }) => (
  <SizableText size="$bodySm">
    {`${label}: `}
    <Amount size="$bodySm" color={color}>
      {children}
    </Amount>
  </SizableText>
)

export function PositionRowDesktopFunding({
  columnConfig,
  otherInfo,
  assetInfo,
}: DesktopCell & Pick<PositionRowProps, 'otherInfo' | 'assetInfo'>) {
  const { formatMessage } = useIntl()
  const token = assetInfo.assetSymbol
  // The sign is kept apart from the amount so that it can stand before the dollar sign: "-" and
  // "1.50" give "-$1.50". The trigger and the first line of the tooltip share this text and can't
  // disagree.
  const sinceOpen = `${otherInfo.fundingSinceOpenPlusOrMinus}$${otherInfo.fundingSinceOpenFormatted}`
  return (
    <PositionRowDesktopCell columnConfig={columnConfig}>
      <Tooltip
        renderTrigger={
          <Amount color={otherInfo.fundingSinceOpenColor} cursor="help">
            {sinceOpen}
          </Amount>
        }
        renderContent={
          <YStack gap="$1">
            <Line
              label={formatMessage({ id: ETranslations.perp_position_funding_since_open }, { token })}
              color={otherInfo.fundingSinceOpenColor}
            >
              {sinceOpen}
            </Line>
            <Line
              label={formatMessage({ id: ETranslations.perp_position_funding_all_time }, { token })}
              color={otherInfo.fundingAllTimeColor}
            >
              {`${otherInfo.fundingAllPlusOrMinus}$${otherInfo.fundingAllTimeFormatted}`}
            </Line>
            <Line
              label={formatMessage({ id: ETranslations.perp_position_funding_since_change })}
              color={otherInfo.fundingSinceChangeColor}
            >
              {`${otherInfo.fundingSinceChangePlusOrMinus}$${otherInfo.fundingSinceChangeFormatted}`}
            </Line>
          </YStack>
        }
      />
    </PositionRowDesktopCell>
  )
}
