import { EEarnLabels } from '@shared/enums/earnLabels'
import { ETranslations } from '@shared/locale/ETranslations'
import type { StakingInfo } from '@shared/types/stakingInfo'
import { translate } from './translate'

const labels: Record<EEarnLabels, ETranslations> = {
  [EEarnLabels.Claim]: ETranslations.earn_claim,
  [EEarnLabels.Stake]: ETranslations.earn_deposit,
  [EEarnLabels.Redeem]: ETranslations.earn_redeem,
  [EEarnLabels.Withdraw]: ETranslations.global_withdraw,
  [EEarnLabels.Unknown]: ETranslations.global_unknown,
}

export function getStakingActionLabel({ stakingInfo }: { stakingInfo: Pick<StakingInfo, 'label'> }): string {
  return translate(labels[stakingInfo.label] ?? ETranslations.global_unknown)
}
