import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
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
  const histories = await listHistories({ ...query, accountId })
  const known = [...(await listPaid({ backgroundApi, histories })), ...(await listTrusted(query))]
  const payers = await backgroundApi.simpleDb.localHistory.getPayers(histories)
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const texts = [...new Set([address, ...known.map((one) => one.address), ...payers])]
  const forms = new Map(
    await Promise.all(texts.map(async (text) => [text, await vault.normalizeAddress(text)] as const)),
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

/** Of each own account: whom one of them pays, the user knows when another one pays, too. */
async function listHistories({ backgroundApi, networkId, accountId }: Query & { accountId?: string }) {
  const own = await listOwnAccounts({ backgroundApi, networkId })
  const sender = accountId ? [await backgroundApi.serviceAccount.getDBAccount({ accountId })] : []
  const payers = new Map([...own, ...sender].map((account) => [account.id, account]))
  const found = await Promise.all(
    [...payers.values()]
      // A bridge pays somebody on another chain.
      .filter((account) => accountHelpers.isAccountCompatibleWithNetwork({ account, networkId }))
      .map((dbAccount) =>
        getApiAccount({ backgroundApi, networkId, accountId: dbAccount.id, dbAccount }).catch((error) => {
          // Another account may have no address on this network yet.
          if (dbAccount.id === accountId) throw error
          return undefined
        }),
      ),
  )
  const impls = [networkHelpers.getNetworkImpl({ networkId })]
  const { networkIds } = await backgroundApi.serviceNetwork.getNetworkIdsByImpls({ impls })
  return found
    .filter((account) => account?.accountAddress || account?.xpub)
    .flatMap((account) =>
      [...new Set([networkId, ...networkIds])].map((id) => ({ ...account, networkId: id })),
    )
}

async function listPaid({
  backgroundApi,
  histories,
}: Pick<Query, 'backgroundApi'> & {
  histories: Awaited<ReturnType<typeof listHistories>>
}): Promise<Known[]> {
  const payees = await backgroundApi.simpleDb.localHistory.getPayees(histories)
  // Any site may have had a network added whose explorer tells what it likes.
  const isKnown = await Promise.all(
    payees.map(
      async (payee) => payee.isCertain || !(await backgroundApi.serviceNetwork.isCustomNetwork(payee)),
    ),
  )
  return payees.filter((_, index) => isKnown[index])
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
