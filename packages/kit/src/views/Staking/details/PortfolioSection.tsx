/*
 * Draws an account's positions in a product, then its rewards, closed by a divider. The position
 * and token info passed to the section travel down as `context` to the heading's button, the rows
 * and the rewards. Each row replaces the token and price with its own, so an action works with
 * what its row shows.
 */
import { Badge, Divider, XStack, YStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import type { EarnPortfolios, ProtocolDetailsV2Data } from '@shared/types/earnDetails'
import { EarnText } from '../components/EarnText'
import { EarnTooltip } from '../components/EarnTooltip'
import { EarnValueText } from '../components/EarnValueText'
import type { EarnActionContext } from '../components/ProtocolDetails/earnActionContext'
import { EarnActionIcon } from '../components/ProtocolDetails/EarnActionIcon'
import { ProtocolRewards } from './ProtocolRewards'

type PositionProps = EarnActionContext & { item: EarnPortfolios['items'][number] }
/**
 * The data fields are split off in the component, and what is left is the context for the actions.
 */
type PortfolioSectionProps = EarnActionContext & Pick<ProtocolDetailsV2Data, 'portfolios' | 'rewards'>

/**
 * Takes only `protocolInfo` and `tokenInfo` from the context; token and price come from `item`.
 * Buttons are keyed by type, so one row needs buttons of different types.
 */
const Position = ({ item, protocolInfo, tokenInfo }: PositionProps) => (
  // Several buttons stand beneath the text where it would be squeezed.
  <XStack alignItems="center" flexWrap="wrap" minHeight={30} gap="$2">
    <XStack alignItems="center" flexGrow={1} flexShrink={1} flexBasis={160} flexWrap="wrap" gap="$1.5">
      <Token size="sm" tokenImageUri={item.token.info.logoURI} symbol={item.token.info.symbol} />
      <EarnValueText text={item.title} size="$bodyLgMedium" />
      <EarnText text={item.description} size="$bodyLg" color="$textSubdued" flexShrink={1} />
      {item.badge && (
        <Badge badgeType={item.badge.badgeType} badgeSize={item.badge.badgeSize}>
          {item.badge.text.text}
        </Badge>
      )}
      <EarnTooltip title={item.description?.text} tooltip={item.tooltip} />
    </XStack>
    {item.buttons && (
      <XStack alignItems="center" gap="$2">
        {item.buttons.map((button) => (
          <EarnActionIcon
            key={button.type}
            title={item.title.text}
            actionIcon={button}
            protocolInfo={protocolInfo}
            tokenInfo={tokenInfo}
            token={item.token.info}
            price={item.token.price}
          />
        ))}
      </XStack>
    )}
  </XStack>
)

/** The account's positions and what they have brought. */
export function PortfolioSection({ portfolios, rewards, ...context }: PortfolioSectionProps) {
  const positions = portfolios?.items ?? []
  // Checking for undefined inside this constant lets TypeScript treat `rewards` as present
  // wherever `hasRewards` guards it.
  const hasRewards = rewards !== undefined && rewards.tokens.length > 0
  // Both must be lacking for the section to vanish. With no positions but one reward token, the
  // heading is still drawn if `portfolios` was sent, followed by the rewards.
  if (positions.length === 0 && !hasRewards) return null
  return (
    <>
      <YStack gap="$4">
        {portfolios && (
          <XStack alignItems="center" justifyContent="space-between" gap="$3">
            <EarnText
              text={portfolios.title}
              role="heading"
              aria-level={2}
              size="$headingLg"
              flexShrink={1}
            />
            <EarnActionIcon title={portfolios.title.text} actionIcon={portfolios.button} {...context} />
          </XStack>
        )}
        {positions.map((item) => (
          <Position key={item.title.text} item={item} {...context} />
        ))}
        {hasRewards && <ProtocolRewards rewards={rewards} {...context} />}
      </YStack>
      <Divider />
    </>
  )
}
