/*
 * Turns a chosen account and a kind of export into the key as text. The account may be named by
 * its own id or by an indexed account with a derive type; both ways lead to one database account
 * id, and that account must exist before a key is asked for. The network then decides the key
 * type, and the account service does the public or the secret export.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraLocalError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ExportType } from './getNetworkSupportedExportKeyTypes'

type OnNetwork = { backgroundApi: BackgroundApi; networkId: string; deriveType?: string }
type AccountToExport = OnNetwork & {
  /** Either this or an indexed account with its derive type. */
  accountId?: string
  indexedAccountId?: string
}

/** In plain text, for the user to see. Asks for the password each time. */
export async function exportAccountKeysByType({
  exportType,
  ...account
}: AccountToExport & { exportType: ExportType }): Promise<string> {
  const { backgroundApi, networkId } = account
  const { localDb, serviceAccount } = backgroundApi
  const accountId = await getAccountId(account)
  // An id worked out from an indexed account need not have a stored account on this network, so
  // this is checked first and gives the user a message that names the network.
  if (!(await localDb.getAccountSafe({ accountId }))) {
    throw new KelvraLocalError(await buildNoAddressMessage(account))
  }
  const keyTypes = await serviceAccount.getNetworkSupportedExportKeyTypes({ networkId, exportType })
  // The order is that of the network's settings, and one type is exported even where several fit.
  const keyType = keyTypes?.[0]
  if (!keyType) throw new KelvraLocalError('Export keyType not found for the network')
  return exportType === 'publicKey'
    ? serviceAccount.exportAccountPublicKey({ accountId, networkId, keyType })
    : serviceAccount.exportAccountSecretKey({ accountId, networkId, keyType })
}

async function getAccountId({
  backgroundApi,
  networkId,
  deriveType,
  accountId,
  indexedAccountId,
}: AccountToExport): Promise<string> {
  // Two ids could name different accounts, so neither is given precedence.
  if (accountId && indexedAccountId) {
    throw new KelvraLocalError('accountId and indexedAccountId can not be used at the same time')
  }
  if (accountId) return accountId
  if (!indexedAccountId) throw new KelvraLocalError('accountId or indexedAccountId is required')
  if (!deriveType) throw new KelvraLocalError('deriveType required')
  const account = { indexedAccountId, networkId, deriveType }
  const dbAccountId = await backgroundApi.serviceAccount.getDbAccountIdFromIndexedAccountId(account)
  if (!dbAccountId) throw new KelvraLocalError('dbAccountId required')
  return dbAccountId
}

/** Names the way of deriving where there are several. */
async function buildNoAddressMessage({
  backgroundApi: { serviceNetwork },
  networkId,
  deriveType,
}: OnNetwork): Promise<string> {
  const network = await serviceNetwork.getNetworkSafe({ networkId })
  const items = await serviceNetwork.getDeriveInfoItemsOfNetwork({ networkId })
  // A derive type that is not listed is shown as it stands. With one item in the list the path
  // stays empty; with two, it is the label.
  const label = items.find(({ value }) => value === deriveType)?.label ?? deriveType
  return appLocale.intl.formatMessage(
    { id: ETranslations.global_private_key_error },
    { network: network?.name ?? '', path: (items.length > 1 && label) || '' },
  )
}
