import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EAvailableAssetsTypeEnum } from '@shared/enums/earn'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { EarnPosition } from './fetchInvestment'

type EarnOwner = { accountId: string; indexedAccountId?: string }

/** All products that the account could have something in. */
export async function listPositions(owner: EarnOwner): Promise<EarnPosition[]> {
  const { serviceStaking } = backgroundApiProxy
  if (!owner.accountId && !owner.indexedAccountId) return []
  const [assets, accounts] = await Promise.all([
    serviceStaking.getAvailableAssets({ type: EAvailableAssetsTypeEnum.All }),
    serviceStaking.getEarnAvailableAccounts({ ...owner, networkId: getNetworkIdsMap().zodoradaz }),
  ])
  return assets.flatMap(({ symbol, protocols }) =>
    protocols.flatMap((product) => {
      const account = accounts.find(({ networkId }) => networkId === product.networkId)
      if (!account?.apiAddress) return []
      const { accountId, apiAddress: accountAddress, pub: publicKey } = account
      const { indexedAccountId } = owner
      return [{ ...product, symbol, accountId, indexedAccountId, accountAddress, publicKey }]
    }),
  )
}
