import type { BackgroundApi } from '@background/api/BackgroundApi'
import { perpsHoldersPersistAtom } from '@background/states/atoms'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { findLeavingIds } from './findLeavingIds'
import type { LeavingAccounts } from './findLeavingIds'

/** Whether what is about to be removed has money or positions in perpetuals, as far as is known. */
export async function checkHasPerps({
  backgroundApi,
  ...leaving
}: LeavingAccounts & { backgroundApi: BackgroundApi }): Promise<boolean> {
  const leavingIds = await findLeavingIds({ backgroundApi, ...leaving })
  const { accounts } = await backgroundApi.localDb.getAllAccounts()
  const { addresses } = await perpsHoldersPersistAtom.get()
  return accounts.some(
    ({ id: accountId, address }) =>
      leavingIds.has(accountId) &&
      !accountHelpers.isWatchingAccount({ accountId }) &&
      addresses.includes(address.toLowerCase()),
  )
}
