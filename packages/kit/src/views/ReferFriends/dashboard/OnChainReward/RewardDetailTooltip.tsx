/*
 * Puts an icon next to a sum that opens a popover with the rewards it is made of. RewardRow draws
 * one reward with its token, amount and fiat value, and a fixed explanation follows below the
 * rows. The sum itself isn't repeated here, nor are rewards of the same token merged.
 */
import { useIntl } from 'react-intl'
import { Divider, Icon, Popover, SizableText, XStack, YStack, type PopoverProps } from '@components/index'
import type { SizeToken } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { Token } from '@kit/components/Token/Token'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { ReferralReward } from '@shared/types/referral'

/**
 * The symbol is cleaned and put in capitals for reading: a cleaned 'usdc' shows as 'USDC'. It is
 * cut to one line and may shrink, so that a long symbol leaves room for the figures.
 */
const RewardRow = ({ reward: { token, amount, fiatValue } }: { reward: ReferralReward }) => (
  <XStack alignItems="center" gap="$2">
    <Token size="sm" tokenImageUri={token.logoURI} symbol={token.symbol} />
    <SizableText size="$bodyMdMedium" flex={1} minWidth={0} numberOfLines={1}>
      {cleanTokenSymbol(token.symbol).toUpperCase()}
    </SizableText>
    <YStack alignItems="flex-end">
      <NumberSizeableTextWrapper size="$bodyMdMedium" formatter="balance">
        {amount}
      </NumberSizeableTextWrapper>
      <Currency size="$bodySm" color="$textSubdued">
        {fiatValue}
      </Currency>
    </YStack>
  </XStack>
)

type RewardDetailTooltipProps = {
  /**
   * If undefined, the list is left out together with its padding, and only the explanation
   * remains.
   */
  rewards?: readonly ReferralReward[]
  iconSize?: SizeToken
  placement?: PopoverProps['placement']
}

/** The rewards of a sum, token by token. */
export function RewardDetailTooltip({
  rewards,
  iconSize = '$5',
  placement = 'top',
}: RewardDetailTooltipProps) {
  const { formatMessage } = useIntl()
  // The rows are keyed by their place because two rewards may name the same token. That is enough
  // as long as RewardRow holds no state of its own.
  return (
    <Popover.Tooltip
      title={formatMessage({ id: ETranslations.referral_earn_reward_details })}
      iconSize={iconSize}
      placement={placement}
      renderContent={
        <YStack>
          {rewards && (
            <YStack gap="$3" px="$5" pt="$2" pb="$4">
              {rewards.map((reward, place) => (
                <RewardRow key={place} reward={reward} />
              ))}
            </YStack>
          )}
          <Divider />
          <XStack gap="$2" px="$5" py="$3" bg="$bgSubdued">
            <Icon name="InfoCircleOutline" size="$5" color="$iconSubdued" flexShrink={0} />
            <SizableText size="$bodyMd" color="$textSubdued" flexShrink={1}>
              {formatMessage({ id: ETranslations.referral_earn_reward_details_desc })}
            </SizableText>
          </XStack>
        </YStack>
      }
    />
  )
}
