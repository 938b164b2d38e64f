/*
 * Describes the reward entry of a network, with title, icon and handler, for callers that offer
 * it. A network other than Tron gives undefined, so there is nothing to offer.
 */
import type { IconName } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { TronRewardCenterProps } from './showTronRewardCenter'

type RewardCenterConfig = { title: string; icon: IconName; handler: () => void }

/** What is given away on a network. Nothing but on Tron. */
export function getRewardCenterConfig(props: TronRewardCenterProps): RewardCenterConfig | undefined {
  if (!networkHelpers.isTronNetworkByNetworkId(props.networkId)) return undefined
  return {
    title: appLocale.intl.formatMessage({ id: ETranslations.wallet_subsidy_redeem_title }),
    icon: 'GiftOutline',
    // The dialog's module is loaded on the first call; the import at the top is of a type only.
    handler: () => void import('./showTronRewardCenter').then((dialog) => dialog.showTronRewardCenter(props)),
  }
}
