import { Fragment } from 'react'
import { useIntl } from 'react-intl'
import { Button, Divider, IconButton, Popover, SizableText, XStack, YStack } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { Token } from '@kit/components/Token/Token'
import { ETranslations } from '@shared/locale/ETranslations'
import type { StakeProtocolDetails } from '@shared/types/earnFirstDetails'
import type { EarnToken } from '@shared/types/earnText'

type Reward = NonNullable<StakeProtocolDetails['rewardNum']>[string]

type ProtocolRewardsProps = Pick<StakeProtocolDetails, 'rewardNum' | 'rewardAssets' | 'updateFrequency'> & {
  /** Missing where rewards can only be looked at. */
  onClaim?: (reward: { rewardTokenAddress: string; claimAmount: string }) => unknown
}

type RewardItemProps = Pick<ProtocolRewardsProps, 'onClaim'> & {
  rewardTokenAddress: string
  rewardData: Reward
  rewardToken: EarnToken | undefined
}

function RewardItem({ rewardTokenAddress, rewardData, rewardToken, onClaim }: RewardItemProps) {
  const { formatMessage } = useIntl()
  const { claimableNow, claimableNext } = rewardData
  const tokenSymbol = rewardToken?.info.symbol
  const amount = { formatter: 'balance', formatterOptions: { tokenSymbol }, hideValue: true } as const
  return (
    <XStack alignItems="center" gap="$2">
      <Token size="sm" tokenImageUri={rewardToken?.info.logoURI} symbol={tokenSymbol} />
      <YStack flex={1}>
        <NumberSizeableTextWrapper size="$bodyLgMedium" {...amount}>
          {claimableNow}
        </NumberSizeableTextWrapper>
        {Number(claimableNext) > 0 && (
          <XStack gap="$1">
            <SizableText size="$bodyMd" color="$textSubdued">
              {formatMessage({ id: ETranslations.earn_claimable_next })}
            </SizableText>
            <NumberSizeableTextWrapper size="$bodyMd" color="$textSubdued" {...amount}>
              {claimableNext}
            </NumberSizeableTextWrapper>
          </XStack>
        )}
      </YStack>
      {onClaim && (
        <Button
          size="small"
          variant="primary"
          disabled={!(Number(claimableNow) > 0)}
          onPress={() => onClaim({ rewardTokenAddress, claimAmount: claimableNow })}
        >
          {formatMessage({ id: ETranslations.earn_claim })}
        </Button>
      )}
    </XStack>
  )
}

/** What a provider pays on top, once there is any. */
export function ProtocolRewards(props: ProtocolRewardsProps) {
  const { rewardNum = {}, rewardAssets = {}, updateFrequency = '', onClaim } = props
  const { formatMessage } = useIntl()
  const rewards = Object.entries(rewardNum)
  const hasAny = rewards.some(
    ([, { claimableNow, claimableNext }]) => Number(claimableNow) > 0 || Number(claimableNext) > 0,
  )
  if (!hasAny) return null
  const title = formatMessage({ id: ETranslations.earn_protocol_rewards })
  return (
    <YStack p="$3.5" gap="$3" bg="$bgSubdued" borderWidth={1} borderColor="$borderSubdued" borderRadius="$3">
      <XStack alignItems="center" gap="$1">
        <SizableText size="$bodyMd" color="$textSubdued">
          {title}
        </SizableText>
        <Popover
          title={title}
          placement="top"
          renderTrigger={
            <IconButton icon="InfoCircleOutline" title={title} variant="tertiary" size="small" />
          }
          renderContent={
            <SizableText size="$bodyLg" p="$5">
              {formatMessage({ id: ETranslations.earn_claim_rewards_morpho_desc }, { time: updateFrequency })}
            </SizableText>
          }
        />
      </XStack>
      {rewards.map(([address, reward], at) => (
        <Fragment key={address}>
          {at > 0 && <Divider />}
          <RewardItem
            rewardTokenAddress={address}
            rewardData={reward}
            rewardToken={rewardAssets[address]}
            onClaim={onClaim}
          />
        </Fragment>
      ))}
    </YStack>
  )
}
