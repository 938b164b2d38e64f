import { EEarnProviderEnum } from '@shared/endpoints/serverEnums'
import type { ApprovalMaps } from '@shared/types/contractApproval'
import { findProvider } from '../../../services/earn/providers'
import { sayToTrader } from '../../../services/swap/sayToTrader'
import { assetKey } from '../../assetKey'
import { earnPlaces } from '../earn/earnPlaces'
import { markets, orderProvider } from '../exchange/markets'
import { places } from '../exchange/places'

/** Whoever takes an approval back has to know what it is for. Nobody can put another contract at these addresses. */
export const nameSpenders = ({
  networkId,
  locale,
}: {
  networkId: string
  locale?: string
}): ApprovalMaps['contractMap'] => {
  const lending = findProvider(EEarnProviderEnum.TestLending)?.detail
  const provider = orderProvider.providerName
  const known = [
    ...markets.map(({ router, info }) => [router, info.providerName, info.providerLogo] as const),
    [places.relayer, sayToTrader({ text: 'limitOrders', provider, locale }), orderProvider.providerLogo],
    [earnPlaces.pool, lending?.name, lending?.logoURI],
  ] as const
  return Object.fromEntries(
    known.map(([contract, label = '', logoURI]) => [assetKey({ networkId, contract }), { label, logoURI }]),
  )
}
