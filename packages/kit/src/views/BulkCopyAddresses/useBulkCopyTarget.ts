/*
 * Settles which wallet and network a bulk copy of addresses works on. The route names the wallet
 * and may name a network; one background load per wallet adds the networks to choose from and the
 * parent wallet's name. Each render then picks one network from the choice, the route and the
 * list. The type at the end passes on the settled values without the list and the setter.
 */
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { listAddressNetworkIds } from '@kit/utils/listAddressNetworkIds'
import type { EModalBulkCopyAddressesRoutes, ModalBulkCopyAddressesParamList } from '@shared/routes'

type Route = EModalBulkCopyAddressesRoutes.BulkCopyAddressesModal

/** The wallet and the network whose addresses are copied. The user may choose another network. */
export function useBulkCopyTarget() {
  const { walletId, networkId: givenId } = useAppRoute<ModalBulkCopyAddressesParamList, Route>().params
  const [chosenId, setNetworkId] = useState<string>()
  const { result } = usePromiseResult(async () => {
    const { serviceAccount } = backgroundApiProxy
    const [{ wallets }, networkIds] = await Promise.all([
      serviceAccount.getWallets({ nestedHiddenWallets: true }),
      listAddressNetworkIds({ walletId }),
    ])
    // A parent is found only for a wallet nested in another one's hiddenWallets. For the others
    // the name stays undefined.
    const parent = wallets.find(({ hiddenWallets }) => hiddenWallets?.some(({ id }) => id === walletId))
    return { networkIds, parentWalletName: parent?.name }
  }, [walletId])
  if (!result) return undefined
  const { networkIds, parentWalletName } = result
  // The user's choice wins, then the route's network if it is listed, then the first listed. With
  // the list a, b, a route that says c and no choice yet, this gives a.
  const networkId = chosenId ?? networkIds.find((id) => id === givenId) ?? networkIds[0]
  // An empty list without a choice answers undefined, just as a load under way does.
  return networkId ? { walletId, networkId, networkIds, parentWalletName, setNetworkId } : undefined
}

export type BulkCopyTarget = Pick<
  NonNullable<ReturnType<typeof useBulkCopyTarget>>,
  'walletId' | 'networkId' | 'parentWalletName'
>
