/*
 * Gives names and logos to the contracts of the exchange and the lending pool that may hold
 * allowances. Each fixed address is paired with its description, then keyed by network and
 * contract through assetKey, as the token map in listApprovals is.
 */
import { EEarnProviderEnum } from '@shared/endpoints/serverEnums'
import type { ApprovalMaps, SpenderContract } from '@shared/types/contractApproval'
import { findProvider } from '../../../services/earn/providers'
import { sayToTrader } from '../../../services/swap/sayToTrader'
import { assetKey } from '../../assetKey'
import { earnPlaces } from '../earn/earnPlaces'
import { markets, orderProvider, type Provider } from '../exchange/markets'
import { places } from '../exchange/places'

const describe = ({ providerName: label, providerLogo: logoURI }: Provider): SpenderContract => ({
  label,
  logoURI,
})

/** Whoever takes an approval back has to know what needs it. Nobody can put another contract at these addresses. */
export const nameSpenders = ({
  networkId,
  locale,
}: {
  networkId: string
  locale?: string
}): ApprovalMaps['contractMap'] => {
  const lending = findProvider(EEarnProviderEnum.TestLending)?.detail
  const orders = sayToTrader({ text: 'limitOrders', provider: orderProvider.providerName, locale })
  // If two entries had the same address, the later would win when the object is built. The relayer
  // keeps the order provider's logo, but its label is the translated text for limit orders.
  const spenders: [contract: string, SpenderContract][] = [
    ...markets.map(({ router, info }): [string, SpenderContract] => [router, describe(info)]),
    [places.relayer, { ...describe(orderProvider), label: orders }],
    [earnPlaces.pool, { label: lending?.name ?? '', logoURI: lending?.logoURI }],
  ]
  return Object.fromEntries(
    spenders.map(([contract, spender]) => [assetKey({ networkId, contract }), spender]),
  )
}
