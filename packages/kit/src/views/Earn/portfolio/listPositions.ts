import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EAvailableAssetsTypeEnum } from '@shared/enums/earn'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { EarnPosition } from './fetchInvestment'

type EarnOwner = { accountId: string; indexedAccountId?: string }

type EarnPositions = {
  positions: EarnPosition[]
  /** Other products are on networks on which the wallet has no address yet. */
  hasGaps: boolean
}

/** All products that the account could have something in. */
export async function listPositions(owner: EarnOwner): Promise<EarnPositions> {
  const { serviceStaking } = backgroundApiProxy
  if (!owner.accountId && !owner.indexedAccountId) return { positions: [], hasGaps: false }
  const [assets, accounts] = await Promise.all([
    serviceStaking.getAvailableAssets({ type: EAvailableAssetsTypeEnum.All }),
    serviceStaking.getEarnAvailableAccounts({ ...owner, networkId: getNetworkIdsMap().zodoradaz }),
  ])
  let hasGaps = false
  const positions = assets.flatMap(({ symbol, protocols }) =>
    protocols.flatMap((product) => {
      const account = accounts.find(({ networkId }) => networkId === product.networkId)
      if (!account?.apiAddress) {
        // A single key or address has no others.
        hasGaps ||= Boolean(owner.indexedAccountId)
        return []
      }
      const { accountId, apiAddress: accountAddress, pub: publicKey } = account
      const { indexedAccountId } = owner
      return [{ ...product, symbol, accountId, indexedAccountId, accountAddress, publicKey }]
    }),
  )
  return { positions, hasGaps }
}
