import { XStack, YStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import type { EarnAirdropAsset } from './EarnPortfolioInvestment'
import { PortfolioRewardAction } from './PortfolioRewardAction'
import { RewardText } from './RewardText'

/** What a provider gives away, one line for each reward. */
export function ProtocolAirdrop({ airdropAssets }: { airdropAssets: readonly EarnAirdropAsset[] }) {
  if (!airdropAssets.some(({ airdropAssets: rewards }) => rewards?.length)) return null
  return (
    <YStack gap="$3" p="$4" borderRadius="$4" bg="$bgSubdued">
      {airdropAssets.map(({ token, airdropAssets: rewards = [], metadata }, at) => (
        <XStack key={at} gap="$3">
          <Token
            size="xs"
            tokenImageUri={token.info.logoURI}
            symbol={token.info.symbol}
            mt="$1.5"
            display="none"
            $gtMd={{ display: 'flex' }}
          />
          <YStack flex={1} minWidth={0} gap="$2">
            {rewards.map((reward, index) => (
              <XStack key={index} alignItems="center" justifyContent="space-between" gap="$3" minHeight="$8">
                <RewardText {...reward} />
                {reward.button && <PortfolioRewardAction reward={reward} metadata={metadata} token={token} />}
              </XStack>
            ))}
          </YStack>
        </XStack>
      ))}
    </YStack>
  )
}
