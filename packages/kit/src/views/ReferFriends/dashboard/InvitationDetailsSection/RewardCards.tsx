/*
 * Shows what friends have brought in three cards: perpetuals, earn products and hardware sales.
 * All figures come from one summary; two hooks add up the on-chain rewards, and sumRewards adds up
 * the hardware sales. RewardCards turns each sum into a finished node and hands it to RewardCard,
 * which shows it as the undistributed amount. If no node comes, the cumulative total decides
 * between a zero and the hint that there is no reward yet.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Stack, XStack, type IconName } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { USDC_TOKEN_INFO } from '@shared/constants/perps'
import { EExportTab } from '@shared/enums/exportInvites'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { ReferralReward, ReferralSummary } from '@shared/types/referral'
import { RewardDetailTooltip } from '../OnChainReward/RewardDetailTooltip'
import { sumRewards } from '../OnChainReward/sumRewards'
import { useOnChainReward } from '../OnChainReward/useOnChainReward'
import { usePerpReward } from '../OnChainReward/usePerpReward'
import { Card } from '../RewardCard'
import { FiatValue, NoRewardYet } from '../shared'
import { useNavigateToEarnReward, useNavigateToHardwareSalesReward } from '../../hooks/useNavigateToPages'

type RewardCardProps = {
  icon: IconName
  title: string
  /**
   * A translation id, unlike title, which arrives translated.
   */
  description: ETranslations
  /** Since the beginning, in the page's currency. */
  earned: string
  /** What isn't paid out yet. */
  reward?: ReactNode
  onPress: () => void
}

/**
 * A given reward is shown without a look at earned. Without one, an earned of '12.5' is above 0
 * and gives an undistributed amount of 0, while '0' gives NoRewardYet.
 */
function RewardCard({ icon, title, description, earned, reward, onPress }: RewardCardProps) {
  const { formatMessage } = useIntl()
  // After a payout nothing is left, but there were rewards.
  const due = reward || (toDecimal(earned).gt(0) && <Currency size="$bodyMdMedium">0</Currency>)
  // In a row, the zero basis with equal growth makes the cards equally wide whatever they hold.
  // The stack around the title takes up spare height, so the dividers line up even if one
  // description is longer. On small screens the basis is auto again, as the cards stand below one
  // another there.
  return (
    <Card.Container flexGrow={1} flexBasis={0} minWidth={0} $md={{ flexBasis: 'auto' }}>
      <Stack flexGrow={1}>
        <Card.Title
          icon={icon}
          title={title}
          description={formatMessage({ id: description })}
          onPress={onPress}
        />
      </Stack>
      <Card.Divider />
      {due ? (
        <Card.Item label={formatMessage({ id: ETranslations.referral_reward_undistributed })} value={due} />
      ) : (
        <NoRewardYet />
      )}
    </Card.Container>
  )
}

type TokenRewardProps = {
  /**
   * May still be missing while the amount is known: the symbol then falls back to that of USDC,
   * and there is no picture.
   */
  token?: { symbol: string; logoURI?: string } | null
  /**
   * The single entries behind amount, which the tooltip lists.
   */
  rewards?: readonly ReferralReward[]
  amount?: string
  fiatValue?: string
}

const TokenReward = ({ token, rewards, amount = '', fiatValue }: TokenRewardProps) => (
  <XStack alignItems="center" flexWrap="wrap" ml="auto" mr="$-1.5" my="$-1.5">
    <Card.TokenValue
      amount={amount}
      symbol={token?.symbol ?? USDC_TOKEN_INFO.symbol}
      tokenImageUri={token?.logoURI}
    />
    <FiatValue fiatValue={fiatValue} />
    <RewardDetailTooltip rewards={rewards} />
  </XStack>
)

/** One card for each thing that friends do. */
export function RewardCards({ summaryInfo }: { summaryInfo: ReferralSummary }) {
  const { onChain, hardwareSales, cumulativeRewards } = summaryInfo
  const { formatMessage } = useIntl()
  // Earn rewards are read from onChain.available and those of perpetuals from onChain.perp. Both
  // hooks run whether or not there are rewards; the has flags then decide whether a TokenReward is
  // built.
  const { earnToken, onChainSummary, onChainSummaryFiat, hasEarnRewards } = useOnChainReward({ onChain })
  const { perpToken, perpSummary, perpSummaryFiat, hasPerpRewards } = usePerpReward({ onChain })
  // Undefined without hardware sales, so the card gets no reward. A sum of zero is the string '0',
  // which is truthy and therefore still shown as an amount.
  const hardwareFiat = sumRewards(hardwareSales).fiat
  const openHardwareSalesReward = useNavigateToHardwareSalesReward()
  // Serves two cards: they pass the same title, and the export tab tells them apart.
  const openEarnReward = useNavigateToEarnReward()
  const rewards = formatMessage({ id: ETranslations.earn_rewards })
  return (
    <Stack gap="$3" $gtMd={{ flexDirection: 'row', gap: '$5' }}>
      <RewardCard
        icon="TradingViewCandlesOutline"
        title={formatMessage({ id: ETranslations.global_perp })}
        description={ETranslations.referral_perps_desc}
        earned={cumulativeRewards.perp}
        reward={
          hasPerpRewards && (
            <TokenReward
              token={perpToken}
              rewards={onChain.perp}
              amount={perpSummary}
              fiatValue={perpSummaryFiat}
            />
          )
        }
        onPress={() => openEarnReward(rewards, EExportTab.Perp)}
      />
      <RewardCard
        icon="CoinsOutline"
        title={formatMessage({ id: ETranslations.global_earn })}
        description={ETranslations.referral_earn_desc}
        earned={cumulativeRewards.earn}
        reward={
          hasEarnRewards && (
            <TokenReward
              token={earnToken}
              rewards={onChain.available}
              amount={onChainSummary}
              fiatValue={onChainSummaryFiat}
            />
          )
        }
        onPress={() => openEarnReward(rewards, EExportTab.Earn)}
      />
      <RewardCard
        icon="ShieldKeyholeOutline"
        title={formatMessage({ id: ETranslations.referral_hardware_sales })}
        description={ETranslations.referral_hardware_sales_desc}
        earned={cumulativeRewards.hardwareSales}
        reward={hardwareFiat && <Currency size="$bodyMdMedium">{hardwareFiat}</Currency>}
        onPress={openHardwareSalesReward}
      />
    </Stack>
  )
}
