/*
 * Turns a wallet's flat list of accounts, one per network and derivation, into one entry per
 * account index with the networks to make it on. Both the cloud export and the import use it. An
 * account that cannot be read is noted in errorsInfo, if given, and the rest go on.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { TransferCreateNetworkParams, TransferHDAccount } from '@shared/types/transferData'
import type { TransferImportError } from '@shared/types/transferImport'

/** What a phone makes for each restored account anyway, if it offers the network. */
const defaultPairs = new Set([
  'tron--0x2b6653dc default',
  'sol--101 default',
  'evm--1 default',
  'btc--0 default',
  'btc--0 BIP44',
  'btc--0 BIP84',
  'btc--0 BIP86',
])

type AccountsCreateParams = {
  isCancelled?: boolean
  /** By rising index. */
  createNetworkParams: TransferCreateNetworkParams[]
  /** By index. */
  indexedAccountNames: Record<number, string>
}

/** On which networks a wallet's accounts have to be made again, and what they are called. */
export async function buildHdWalletAccountsCreateParams({
  backgroundApi,
  walletId,
  skipDefaultNetworks = false,
  accounts,
  taskUUID,
  errorsInfo,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  skipDefaultNetworks?: boolean
  accounts: TransferHDAccount[]
  /** Ends with this import. */
  taskUUID?: string
  errorsInfo?: TransferImportError[]
}): Promise<AccountsCreateParams> {
  const { serviceAccount, serviceNetwork, serviceVudadTransfer } = backgroundApi
  const paramsByIndex = new Map<number, TransferCreateNetworkParams>()
  const indexedAccountNames: Record<number, string> = {}
  for (const account of accounts) {
    const { currentImportTaskUUID } = serviceVudadTransfer
    // Only the id of another import ends the loop; an unset one does not. importHdWallet therefore
    // checks for cancellation again after the call.
    if (taskUUID && currentImportTaskUUID && currentImportTaskUUID !== taskUUID) {
      return { isCancelled: true, createNetworkParams: [], indexedAccountNames: {} }
    }
    try {
      const index = accountHelpers.getHDAccountPathIndex({ account })
      if (index === undefined) continue
      // Noted before the network is looked up, so the name is kept even if no network is found.
      // For a shared index, the last named account wins.
      if (account.name) indexedAccountNames[index] = account.name
      const networkId = await serviceAccount.getAccountCreatedNetworkId({ account })
      const { deriveType } = await serviceNetwork.getDeriveTypeByDBAccount({
        networkId: networkId ?? '',
        account,
      })
      if (!networkId || !deriveType) continue
      const params = paramsByIndex.get(index) ?? { index }
      // Stored before the default pairs are skipped, so that an index with nothing else is still
      // made. Index 2 with only 'evm--1 default' gives { index: 2 } when defaults are skipped, and
      // { index: 2, customNetworks: [...] } otherwise.
      paramsByIndex.set(index, params)
      if (skipDefaultNetworks && defaultPairs.has(`${networkId} ${deriveType}`)) continue
      // Created before the Lightning test, so an index that has only Lightning accounts ends up
      // with an empty list.
      const customNetworks = (params.customNetworks ??= [])
      // Its accounts need a login at their server. They are made when the user opens the network.
      if (!networkHelpers.isLightningNetworkByNetworkId(networkId)) {
        customNetworks.push({ networkId, deriveType })
      }
    } catch (error) {
      errorsInfo?.push({
        category: 'createHDWallet.createNetworkParams',
        walletId,
        accountId: account.id,
        name: account.name,
        networkInfo: '',
        error: errorHelpers.toPlainErrorObject(error).message || 'Unknown error',
      })
    }
  }
  const createNetworkParams = [...paramsByIndex.values()].toSorted((a, b) => a.index - b.index)
  return { createNetworkParams, indexedAccountNames }
}
