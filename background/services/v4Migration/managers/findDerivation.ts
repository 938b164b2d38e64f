import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultSettingsByImpl } from '@chains/registry'
import { buildPathFromTemplate, findIndexFromTemplate } from '@shared/accounts/derivationPaths'
import { KelvraError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { V4DBAccount } from '@shared/types/v4Records'
import { v4CoinTypeToNetworkId } from './v4CoinTypeToNetworkId'

export type Derivation = {
  networkId: string
  deriveType: string
  deriveInfo: AccountDeriveInfo
  index: number
}

/** Where the account belongs today, if its chain is still served. */
export function findServedNetworkId({ coinType }: Pick<V4DBAccount, 'coinType'>): string | undefined {
  const networkId = v4CoinTypeToNetworkId[coinType]
  return networkId && vaultSettingsByImpl.has(networkHelpers.getNetworkImpl({ networkId }))
    ? networkId
    : undefined
}

export function requireServedNetworkId(account: Pick<V4DBAccount, 'coinType'>): string {
  const networkId = findServedNetworkId(account)
  if (!networkId) throw new KelvraError({ key: ETranslations.v4_migration_left_unsupported })
  return networkId
}

/**
 * How this version comes to the same keys. Only the path tells: the same number under another template would be
 * somebody's empty account.
 */
export async function findDerivation({
  backgroundApi: { serviceNetwork },
  v4account,
}: {
  backgroundApi: BackgroundApi
  v4account: V4DBAccount
}): Promise<Derivation | undefined> {
  const { id: accountId, path } = v4account
  const networkId = findServedNetworkId(v4account)
  if (!networkId || !path) return undefined
  const items = await serviceNetwork.getDeriveInfoItemsOfNetwork({ networkId })
  for (const template of new Set(items.map(({ item }) => item.template))) {
    const index = findIndexFromTemplate({ template, path })
    if (index === undefined || Number.isNaN(index)) continue
    // Accounts of the Bitcoin family are stored without the end of their path.
    if (!`${buildPathFromTemplate({ template, index })}/`.startsWith(`${path}/`)) continue
    const bySuffix = items.find(
      ({ item }) => item.template === template && item.idSuffix && accountId.endsWith(`--${item.idSuffix}`),
    )
    if (bySuffix) return { networkId, deriveType: bySuffix.value, deriveInfo: bySuffix.item, index }
    const found = await serviceNetwork.getDeriveTypeByTemplate({ accountId, networkId, template })
    const { deriveType, deriveInfo } = found
    if (deriveInfo) return { networkId, deriveType, deriveInfo, index }
  }
  return undefined
}

/** Not every account of the previous version tells its address. */
export const isSameAddress = (a: { address: string }, b: { address: string }): boolean =>
  !a.address || !b.address || a.address.toLowerCase() === b.address.toLowerCase()
