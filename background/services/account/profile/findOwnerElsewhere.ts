import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_EVM, IMPL_FIL } from '@shared/networks/chainImpls'
import { isSameAddress } from '@shared/networks/foldAddressCase'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { getPresetNetworks, presetNetworksMap } from '@shared/networks/presetNetworks'

type Query = { backgroundApi: BackgroundApi; networkId: string; address: string }

/** On these, one key opens the same address. */
const sameKeyImpls = [IMPL_EVM, IMPL_FIL]

const opensBoth = (...networkIds: string[]): boolean => {
  const impls = networkIds.map((networkId) => networkHelpers.getNetworkImpl({ networkId }))
  return new Set(impls).size === 1 || impls.every((impl) => sameKeyImpls.includes(impl))
}

/**
 * Some chains write their addresses alike, but make them from the key in different ways: what is sent to one on the wrong
 * chain belongs to nobody. Says whose the address is when the user knows it from another chain, and not from this one.
 */
export async function findOwnerElsewhere({
  entryId,
  ...query
}: Query & {
  /** The entry of the address book that is being changed: it may be on the wrong network. */
  entryId?: string
}): Promise<string | undefined> {
  const { backgroundApi, networkId } = query
  const nameNetwork = async (id: string) => {
    const network = await backgroundApi.serviceNetwork.getNetworkSafe({ networkId: id })
    // Those that aren't listed now have accounts and recipients, too. The user can add and delete EVM networks alone.
    return (network ?? networkHelpers.getLocalNetworkInfo(id) ?? presetNetworksMap.eth).name
  }
  const describe = async (id: ETranslations, { name, otherId }: { name?: string; otherId: string }) => {
    const [other, network] = await Promise.all([otherId, networkId].map(nameNetwork))
    return appLocale.intl.formatMessage({ id }, { name, other, network })
  }
  const ownId = await findOwnNetwork(query)
  if (ownId) return describe(ETranslations.send_address_own_elsewhere, { otherId: ownId })
  const entry = await findEntry({ ...query, entryId })
  if (!entry) return undefined
  const here = { networkId, address: query.address }
  if ((await backgroundApi.serviceAccount.getAccountNameFromAddress(here)).length > 0) return undefined
  const { name, networkId: otherId } = entry
  return describe(ETranslations.send_address_saved_elsewhere, { name, otherId })
}

async function findOwnNetwork({
  backgroundApi: { localDb, serviceAccount },
  networkId,
  address,
}: Query): Promise<string | undefined> {
  const normalizedAddress = await serviceAccount.normalizeAddress({ networkId, address })
  const others = getPresetNetworks().filter(
    ({ id, impl }) =>
      !opensBoth(id, networkId) &&
      // All EVM networks have the same addresses.
      (impl !== IMPL_EVM || id === presetNetworksMap.eth.id) &&
      // A Lightning account goes by an address of the user's own on Bitcoin.
      !networkHelpers.isLightningNetworkByImpl(impl),
  )
  const isOwn = await Promise.all(
    others.map(async ({ id }) => {
      const owners = await localDb.getAccountNameFromAddress({ networkId: id, address, normalizedAddress })
      // Anybody can have an address watched.
      return owners.some((owner) => !accountHelpers.isWatchingAccount(owner))
    }),
  )
  return others.find((_, index) => isOwn[index])?.id
}

/** A book that can't be trusted now has no entry. */
async function findEntry({
  backgroundApi: { serviceAddressBook, servicePassword },
  networkId,
  address,
  entryId,
}: Query & { entryId?: string }) {
  const password = servicePassword.getCachedPassword()
  const { items } = await serviceAddressBook
    .getSafeRawItems({ password, isUnasked: true })
    .catch(() => ({ items: [] }))
  return items.find(
    (item) =>
      item.id !== entryId &&
      !opensBoth(item.networkId, networkId) &&
      isSameAddress({ ...item, other: address }),
  )
}
