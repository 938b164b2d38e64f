import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'

export type ExportType = 'privateKey' | 'publicKey' | 'mnemonic'

/** An account that stands by itself has the keys of the network that it was made on. */
async function ofSingleAccount({
  id: accountId,
  createAtNetwork,
  pub,
  xpub,
}: DBAccount): Promise<ExportType[]> {
  const isWatching = accountHelpers.isWatchingAccount({ accountId })
  const canExport = accountHelpers.isImportedAccount({ accountId }) || (isWatching && (pub || xpub))
  if (!createAtNetwork || !canExport) return []
  const types: ExportType[] = isWatching ? ['publicKey', 'mnemonic'] : ['privateKey', 'publicKey', 'mnemonic']
  const answers = await Promise.all(
    types.map((exportType) =>
      backgroundApiProxy.serviceAccount.getNetworkSupportedExportKeyTypes({
        accountId,
        networkId: createAtNetwork,
        exportType,
      }),
    ),
  )
  return types.filter((_, at) => answers[at]?.length)
}

/** Whichever keys some network knows. A device never tells private ones, and one without a cable none at all. */
async function ofIndexedAccount({ walletId }: DBIndexedAccount): Promise<ExportType[]> {
  const { serviceNetwork } = backgroundApiProxy
  const isHdWallet = accountHelpers.isHdWallet({ walletId })
  const types = [
    ...(isHdWallet ? (['privateKey'] as const) : []),
    ...(isHdWallet || accountHelpers.isHwWallet({ walletId }) ? (['publicKey'] as const) : []),
  ]
  const networks = await Promise.all(
    types.map((exportType) => serviceNetwork.getSupportExportAccountKeyNetworks({ exportType })),
  )
  return types.filter((_, at) => networks[at]?.length)
}

/** What of an account's secrets and keys the user may see. */
export async function getExportTypes({
  account,
  indexedAccount,
}: {
  account?: DBAccount
  indexedAccount?: DBIndexedAccount
}): Promise<ExportType[]> {
  if (account) return ofSingleAccount(account)
  return indexedAccount ? ofIndexedAccount(indexedAccount) : []
}
