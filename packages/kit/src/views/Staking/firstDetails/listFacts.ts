import { BigNumber } from 'bignumber.js'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writePercent } from '@shared/numbers/writePercent'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { StakeProtocolDetails } from '@shared/types/earnFirstDetails'
import { formatApy, formatStakingDistanceToNowStrict } from '../helpers/earnFigures'
import { capitalizeString } from '../helpers/earnTexts'

export type Fact = { label: ETranslations; value: string | undefined; link?: string }

const isPositive = (value: string | undefined) => Number(value) > 0

const writeAmount = (amount: string | undefined, tokenSymbol: string | undefined) =>
  amount ? numberFormat(amount, { formatter: 'balance', formatterOptions: { tokenSymbol } }) : undefined

/** What a deposit brings, and when. */
export function listProfitFacts(details: StakeProtocolDetails): Fact[] {
  const { provider, token, earnings24h, totalRewardAmount, rewardToken, unstakingPeriod } = details
  const symbol = token?.info.symbol
  const apr = provider?.aprWithoutFee
  return [
    {
      label: ETranslations.earn_yearly_rate,
      value: isPositive(apr)
        ? `${writePercent(formatApy(apr))} ${provider?.rewardUnit ?? ''}`.trim()
        : undefined,
    },
    { label: ETranslations.earn_24_hours, value: writeAmount(earnings24h, symbol) },
    { label: ETranslations.earn_referral_total_earned, value: writeAmount(totalRewardAmount, symbol) },
    { label: ETranslations.earn_rewards, value: rewardToken },
    { label: ETranslations.earn_receipt_token, value: provider?.receiptToken },
    { label: ETranslations.earn_points, value: provider?.earnPoints ? '✓' : undefined },
    {
      label: ETranslations.earn_unstaking_period,
      value: formatStakingDistanceToNowStrict(unstakingPeriod ?? 0),
    },
    {
      label: ETranslations.earn_starts_after,
      value: formatStakingDistanceToNowStrict(provider?.stakingTime ?? 0),
    },
    { label: ETranslations.earn_requirement, value: provider?.joinRequirement },
  ]
}

type ProviderFactsParams = {
  details: StakeProtocolDetails
  currency: string
  /** "Validator" and the like. */
  roleLabel: ETranslations
}

/** Who takes the deposit, and within which limits. */
export function listProviderFacts({ details, currency, roleLabel }: ProviderFactsParams): Fact[] {
  const { provider, token, network } = details
  const symbol = token?.info.symbol
  // Its caps are in coins; other providers' records mean something else by these fields.
  const isBabylon = provider?.name === 'babylon'
  const worth = (value: string | undefined) =>
    value ? numberFormat(value, { formatter: 'marketCap', formatterOptions: { currency } }) : undefined
  return [
    { label: roleLabel, value: capitalizeString(provider?.name), link: provider?.website },
    { label: ETranslations.earn_vault, value: provider?.vaultName, link: provider?.url },
    { label: ETranslations.earn_vault_manager, value: provider?.vaultManagerName ?? provider?.vaultManager },
    { label: ETranslations.earn_total_staked, value: worth(provider?.totalStakedFiatValue) },
    { label: ETranslations.dexmarket_liquidity, value: worth(provider?.liquidity) },
    { label: ETranslations.earn_min_amount, value: writeAmount(provider?.minStakeAmount, symbol) },
    { label: ETranslations.earn_max_amount, value: writeAmount(provider?.maxStakeAmount, symbol) },
    { label: ETranslations.earn_next_launch, value: writeAmount(provider?.nextLaunchLeft, symbol) },
    {
      label: ETranslations.earn_staking_cap,
      value:
        isBabylon && isPositive(provider.stakingCap) ? writeAmount(provider.stakingCap, symbol) : undefined,
    },
    {
      label: ETranslations.earn_confirmed_cap,
      value:
        isBabylon && isPositive(provider.totalStaked)
          ? writeTokenAmount({
              amount: toDecimal(provider.totalStaked).decimalPlaces(4, BigNumber.ROUND_HALF_UP).toFixed(),
              symbol,
            })
          : undefined,
    },
    { label: ETranslations.earn_pool_fee, value: provider?.poolFee },
    { label: ETranslations.global_network, value: network?.name },
  ]
}
