/*
 * Translates the label of a staking order into the text shown for it. The record must name each
 * enum member, so a new one fails to compile until it gets a text.
 */
import { EEarnLabels } from '@shared/enums/earnLabels'
import { ETranslations } from '@shared/locale/ETranslations'
import type { StakingInfo } from '@shared/types/stakingInfo'
import { translate } from './translate'

const labels: Record<EEarnLabels, ETranslations> = {
  [EEarnLabels.Claim]: ETranslations.transaction_claim,
  [EEarnLabels.Stake]: ETranslations.transaction_deposit,
  [EEarnLabels.Redeem]: ETranslations.transaction_request_withdrawal,
  [EEarnLabels.Withdraw]: ETranslations.transaction_withdraw,
  [EEarnLabels.Unknown]: ETranslations.global_unknown,
}

export function getStakingActionLabel({ stakingInfo }: { stakingInfo: Pick<StakingInfo, 'label'> }): string {
  // The fallback catches a label outside the enum at run time.
  return translate(labels[stakingInfo.label] ?? ETranslations.global_unknown)
}
