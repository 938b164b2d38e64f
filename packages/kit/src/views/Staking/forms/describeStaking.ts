import { earnHelpers } from '@shared/earn/earnHelpers'
import type { EEarnLabels } from '@shared/enums/earnLabels'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { EarnForm } from './useEarnForm'

/** What the confirmation and the history show of an order. */
export const describeStaking = (
  { product: { provider }, page: { providerDetail, stakeTag } }: EarnForm,
  moved: Pick<StakingInfo, 'send' | 'receive' | 'asked' | 'withdrawAll'> & { label: EEarnLabels },
): StakingInfo => ({
  ...moved,
  protocol: earnHelpers.getEarnProviderName({ providerName: provider }),
  protocolLogoURI: providerDetail.logoURI,
  tags: [stakeTag],
})
