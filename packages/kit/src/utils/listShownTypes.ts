import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

export type DerivedOn = { networkId: string; deriveType: string }

/** Where a network shows all address types of an account as one, coins may lie on each of them. */
export async function listShownTypes({ networkId, deriveType }: DerivedOn): Promise<DerivedOn[]> {
  const { serviceNetwork } = backgroundApiProxy
  const { mergeDeriveAssetsEnabled, accountDeriveInfo } = await serviceNetwork.getVaultSettings({ networkId })
  const deriveTypes = mergeDeriveAssetsEnabled ? Object.keys(accountDeriveInfo) : [deriveType]
  return deriveTypes.map((shownType) => ({ networkId, deriveType: shownType }))
}
