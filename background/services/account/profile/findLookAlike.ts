import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { IMPL_COSMOS } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { mapInParts } from '../../cloudSync/mapInParts'
import { getApiAccount } from '../queries/getApiAccount'
import type { LookAlike } from './AddressQueryResult'

type Query = { backgroundApi: BackgroundApi; networkId: string }
/** Certain is what this device knows by itself. */
type Known = { address: string; isCertain: boolean }

/**
 * Whom the user knows, or else who has paid the user, if that address has the same ends as this one. Thieves make such
 * addresses and send a little from them, to be copied by mistake, often on a cheaper network than the one where they saw
 * the payment.
 */
export async function findLookAlike({
  accountId,
  address,
  ...query
}: Query & {
  /** The sender, where there is one. */
  accountId?: string
  address: string
}): Promise<LookAlike | undefined> {
  const { backgroundApi, networkId } = query
  // An invoice stands there shortened, and would look like a thief's when it is tried again.
  if (networkHelpers.isLightningNetworkByNetworkId(networkId)) return undefined
  const mayBeAlike = createFirstLook({ networkId, address })
  const { paid, payers } = await listParties({ ...query, accountId, mayBeAlike })
  const trusted = await listTrusted(query)
  const known = [...paid, ...trusted.filter((one) => mayBeAlike(one.address))]
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const texts = [...new Set([address, ...known.map((one) => one.address), ...payers])]
  const forms = new Map(
    await mapInParts(texts, async (text) => [text, await vault.normalizeAddress(text)] as const),
  )
  // Whoever compares two ends by eye hardly minds the letter case.
  const shorten = (text: string) => accountHelpers.shortenAddress({ address: forms.get(text) }).toLowerCase()
  const isMeant = (one: Known) => forms.get(one.address) === forms.get(address)
  if (known.some((one) => one.isCertain && isMeant(one))) return undefined
  // A token's maker may move it out of the account, to a thief: who is known by that alone may imitate somebody.
  const models = known.some(isMeant) ? known.filter(({ isCertain }) => isCertain) : known
  const isAlike = (text: string) => shorten(text) === shorten(address)
  const original = models.find((one) => isAlike(one.address))?.address
  const found = original ?? payers.find((payer) => isAlike(payer) && forms.get(payer) !== forms.get(address))
  if (!found) return undefined
  // In the letter case in which it stands elsewhere.
  const { displayAddress } = await backgroundApi.serviceValidator.localValidateAddress({
    networkId,
    address: found,
  })
  return { address: displayAddress || found, isKnown: original !== undefined }
}

/** Anybody can have an address watched. */
async function listOwnAccounts({ backgroundApi, networkId }: Query) {
  const impl = networkHelpers.getNetworkImpl({ networkId })
  const { accounts } = await backgroundApi.localDb.getAllAccounts()
  return accounts.filter(
    (account) => account.impl === impl && !accountHelpers.isWatchingAccount({ accountId: account.id }),
  )
}

/**
 * Leaves out most of the thousands of addresses that an account may have dealt with: to check all of their sums would take
 * seconds. Other chains have several ways to write one address.
 */
function createFirstLook({ networkId, address }: { networkId: string; address: string }) {
  const isWrittenInOneWay =
    networkHelpers.isEvmNetwork({ networkId }) ||
    networkHelpers.isBTCNetwork(networkId) ||
    networkHelpers.getNetworkImpl({ networkId }) === IMPL_COSMOS
  if (!isWrittenInOneWay) return () => true
  const shorten = (text: string) => accountHelpers.shortenAddress({ address: text.toLowerCase() })
  const ends = shorten(address)
  return (text: string) => shorten(text) === ends
}

/** Of all own accounts: whom one of them pays, the user knows when another one pays, too. */
async function listParties({
  accountId,
  mayBeAlike,
  ...query
}: Query & { accountId?: string; mayBeAlike: (text: string) => boolean }): Promise<{
  paid: Known[]
  payers: string[]
}> {
  const { backgroundApi, networkId } = query
  const { serviceNetwork, simpleDb } = backgroundApi
  const impls = [networkHelpers.getNetworkImpl({ networkId })]
  const { networkIds } = await serviceNetwork.getNetworkIdsByImpls({ impls })
  const ids = new Set([networkId, ...networkIds])
  const found = [...(await simpleDb.localHistory.getParties())].flatMap(([key, parties]) => {
    const end = key.indexOf('_')
    const [id, owner] = [key.slice(0, end), key.slice(end + 1)]
    if (!ids.has(id)) return []
    const payees = Object.entries(parties.payees).filter(([address]) => mayBeAlike(address))
    const payers = parties.payers.filter(mayBeAlike)
    return payees.length + payers.length > 0 ? [{ networkId: id, owner, payees, payers }] : []
  })
  if (found.length === 0) return { paid: [], payers: [] }

  const owners = await listOwners({ ...query, accountId })
  const own = found.filter(({ owner }) => owners.has(owner))
  const paid = own.map(async (one) => {
    // Any site may have had a network added whose explorer tells what it likes.
    const isCustom = await serviceNetwork.isCustomNetwork(one)
    return one.payees
      .filter(([, isCertain]) => isCertain || !isCustom)
      .map(([address, isCertain]) => ({ address, isCertain }))
  })
  return { paid: (await Promise.all(paid)).flat(), payers: own.flatMap(({ payers }) => payers) }
}

/** What tells the histories of own accounts, and of the sender's, from others'. */
async function listOwners({ accountId, ...query }: Query & { accountId?: string }): Promise<Set<string>> {
  const { backgroundApi, networkId } = query
  const own = await listOwnAccounts(query)
  const sender = accountId ? [await backgroundApi.serviceAccount.getDBAccount({ accountId })] : []
  const accounts = new Map([...own, ...sender].map((account) => [account.id, account]))
  const isEvm = networkHelpers.isEvmNetwork({ networkId })
  // A bridge pays somebody on another chain.
  const compatible = [...accounts.values()].filter((account) =>
    accountHelpers.isAccountCompatibleWithNetwork({ account, networkId }),
  )
  const owners = await mapInParts(compatible, async (dbAccount) => {
    // Accounts of outside wallets have it elsewhere. The others needn't be asked: there may be thousands.
    if (isEvm && dbAccount.address) return dbAccount.address.toLowerCase()
    try {
      const account = await getApiAccount({ ...query, accountId: dbAccount.id, dbAccount })
      return account.xpub || account.accountAddress
    } catch (error) {
      // Another account may have no address on this network yet.
      if (dbAccount.id === accountId) throw error
      return undefined
    }
  })
  return new Set(owners.filter((owner) => owner !== undefined))
}

/** Own accounts and saved recipients. Whoever sent something isn't among them: thieves do that, too. */
async function listTrusted(query: Query): Promise<Known[]> {
  const { backgroundApi, networkId } = query
  const { serviceAddressBook, servicePassword } = backgroundApi
  const impl = networkHelpers.getNetworkImpl({ networkId })
  const password = servicePassword.getCachedPassword()
  const [accounts, { items }] = await Promise.all([
    listOwnAccounts(query),
    // A book that can't be trusted now has no entry.
    serviceAddressBook.getSafeRawItems({ password, isUnasked: true }).catch(() => ({ items: [] })),
  ])
  const own = accounts.flatMap((account) => [account.address, account.addresses[networkId] ?? ''])
  const saved = items
    .filter((item) => networkHelpers.getNetworkImpl({ networkId: item.networkId }) === impl)
    .map((item) => item.address)
  return [...own, ...saved].filter(Boolean).map((address) => ({ address, isCertain: true }))
}
