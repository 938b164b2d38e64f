import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, EModalStakingRoutes } from '@shared/routes'
import { ListItem } from '../ListItem/ListItem'

type EarnEntryProps = {
  networkId: string
  /** Empty for the network's coin. */
  tokenAddress: string
}

/** Leads from a token to those who take it and pay for it. Most tokens have none: then nothing is shown. */
export function EarnEntry({ networkId, tokenAddress }: EarnEntryProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { result: symbol } = usePromiseResult(async () => {
    const { serviceStaking } = backgroundApiProxy
    // A token's own symbol may be anybody's.
    const found = await serviceStaking.findSymbolByTokenAddress({ networkId, tokenAddress })
    if (!found) return undefined
    const products = await serviceStaking
      .getProtocolList({ symbol: found.symbol, filterNetworkId: networkId })
      .catch(() => [])
    return products.length > 0 ? found.symbol : undefined
  }, [networkId, tokenAddress])
  if (!symbol) return null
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
