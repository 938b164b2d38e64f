import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { findStakedToken } from '@shared/earn/findStakedToken'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, EModalStakingRoutes } from '@shared/routes'
import { ListItem } from '../ListItem/ListItem'

type EarnEntryProps = {
  networkId: string
  /** Empty for the network's coin. */
  tokenAddress: string
}

/** Leads from a token to those who take it and pay for it. Most tokens have none, as the chain's settings tell at once. */
export function EarnEntry({ networkId, tokenAddress }: EarnEntryProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { stakingConfig } = useVaultSettings({ networkId }) ?? {}
  // A token's own symbol may be anybody's.
  const symbol = findStakedToken({ stakingConfig, networkId, tokenAddress })?.symbol
  // Shown before anybody has answered: a row that comes late would push away what is being read.
  const { result: products } = usePromiseResult(
    () =>
      symbol === undefined
        ? undefined
        : backgroundApiProxy.serviceStaking.getProtocolList({ symbol, filterNetworkId: networkId }),
    [symbol, networkId],
    { undefinedResultIfError: true },
  )
  if (!symbol || products?.length === 0) return null
  const open = () =>
    navigation.pushModal(EModalRoutes.StakingModal, {
      screen: EModalStakingRoutes.AssetProtocolList,
      params: { symbol, networkId, filter: true },
    })
  return (
    <ListItem
      icon="CoinsOutline"
      title={formatMessage({ id: ETranslations.earn_with_symbol }, { symbol })}
      drillIn
      mx="$5"
      bg="$bgSubdued"
      onPress={open}
    />
  )
}
