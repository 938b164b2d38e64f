import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { StakingInfo } from '@shared/types/stakingInfo'
import { readEarnCall } from '../decoder/readEarnCall'

/** Some tokens have functions of their own that send all away, and a server may call one where a reward is claimed. */
export function warnOfUnreadOrder({
  actions,
  data = '',
  stakingInfo: { protocol: provider },
}: {
  actions: DecodedTxAction[]
  data?: string
  stakingInfo: StakingInfo
}): string[] {
  const isOrder = actions.some(({ assetTransfer }) => assetTransfer?.isInternalStaking)
  if (!isOrder || readEarnCall(data)) return []
  return [appLocale.intl.formatMessage({ id: ETranslations.swap_built_takes_more }, { provider })]
}
