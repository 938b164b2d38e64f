import type { BackgroundApi } from '@background/api/BackgroundApi'
import { settingsPersistAtom } from '@background/states/atoms'
import { networkHelpers } from '@shared/networks/networkHelpers'

type FreshAddressOwner = { accountName: string; accountId: string; walletName: string }

/** The account that used an address for a payment: one or none. */
export async function getAccountNameFromFreshAddress({
  backgroundApi: { simpleDb },
  address,
  networkId,
}: {
  backgroundApi: BackgroundApi
  address: string
  networkId: string
}): Promise<FreshAddressOwner[]> {
  if (!networkHelpers.isBTCNetwork(networkId)) return []
  if (!(await settingsPersistAtom.get()).enableBTCFreshAddress) return []
  const key = await simpleDb.btcFreshAddress.getKeyByAddress({ address, networkId })
  const owner = key ? await simpleDb.btcFreshAddressMeta.getRecordByKey(key) : undefined
  const { lastUsedAccountName, lastUsedAccountId, lastUsedWalletName } = owner ?? {}
  if (!lastUsedAccountName || !lastUsedAccountId || !lastUsedWalletName) return []
  return [{ accountName: lastUsedAccountName, accountId: lastUsedAccountId, walletName: lastUsedWalletName }]
}
