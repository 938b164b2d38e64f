import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { earnHelpers } from '@shared/earn/earnHelpers'
import { wait } from '@shared/helpers/timingHelpers'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'

/** Whether one of the user's addresses has passed the provider's identity check. Once one has, nobody asks again. */
async function findVerifiedAddress(): Promise<boolean> {
  const { serviceAccount, serviceStaking } = backgroundApiProxy
  if (await serviceStaking.getEthenaKycAddress()) return false
  const { accounts } = await serviceAccount.getAllAccounts()
  const addresses = accounts
    .filter(({ id, impl }) => impl === IMPL_EVM && !accountHelpers.isWatchingAccount({ accountId: id }))
    .map(({ address }) => address.trim())
    .filter(Boolean)
  const { eth: networkId } = getNetworkIdsMap()
  return serviceStaking.checkEthenaKycStatusByAccounts({
    accounts: [...new Set(addresses)].map((accountAddress) => ({ accountAddress, networkId })),
  })
}

/** Reads a product anew once the provider knows who the user is. */
export function useCheckEthenaKycStatus({
  provider,
  refreshEarnDetailData,
}: {
  provider: string
  refreshEarnDetailData: () => unknown
}): void {
  useEffect(() => {
    if (!earnHelpers.isEthenaProvider({ providerName: provider })) return undefined
    let isOver = false
    const check = async () => {
      if (!(await findVerifiedAddress())) return
      await wait(500)
      if (!isOver) await refreshEarnDetailData()
    }
    // Nothing hangs on it: the page shows what the account may do without.
    check().catch(() => undefined)
    return () => {
      isOver = true
    }
  }, [provider, refreshEarnDetailData])
}
