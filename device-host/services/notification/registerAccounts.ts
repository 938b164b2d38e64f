/*
 * Brings the accounts watched for a client in line with the list that its app sends. Each entry is
 * resolved to an address on every matching chain, accounts that are new get their present history
 * marked as known, and the result is merged with what was watched before. It changes `client` in
 * place and saves nothing, so the caller has to save it afterwards.
 */
import { ENotificationPushSyncMethod } from '@shared/endpoints/serverEnums'
import type { ServedChain } from '../../chains/gatherChains'
import { isRecord, readFields, readText } from '../../readFields'
import type { Client, WatchedAccount } from './Client'
import { identify } from './findReceipts'
import { wantsNews } from './wantsNews'

/** As far back as a look at an account goes. */
export const historyLimit = 50

/** An account with many addresses names another one after each payment. */
const isSame = (a: WatchedAccount, b: WatchedAccount) =>
  a.networkId === b.networkId && (a.xpub ? a.xpub === b.xpub : a.address === b.address)

/** Each account on each of its chains here, as `chains` write its address. */
const readAccounts = async ({
  syncAccounts,
  chains,
}: {
  syncAccounts: unknown[]
  chains: ServedChain[]
}): Promise<WatchedAccount[]> => {
  // An entry names one network or a whole family: a `networkImpl` that three chains share gives
  // three accounts, one for each. Entries whose address a chain can't read are left out.
  const found = syncAccounts.map(readFields).flatMap((fields) =>
    chains
      .filter(({ network }) => network.id === fields.networkId || network.impl === fields.networkImpl)
      .map(async (chain) => {
        const address = (await chain.readAddress(readText(fields, 'accountAddress')))?.address
        if (!address) return []
        const accountId = readText(fields, 'accountId')
        const accountName = readText(fields, 'accountName')
        const xpub = typeof fields.xpub === 'string' && fields.xpub ? { xpub: fields.xpub } : {}
        return [{ networkId: chain.network.id, address, ...xpub, accountId, accountName, known: [] }]
      }),
  )
  const accounts = (await Promise.all(found)).flat()
  // The first of several equal accounts stays, so no payment is looked up twice for one client.
  return accounts.filter((account, index) => accounts.findIndex((other) => isSame(other, account)) === index)
}

/** What an account had before it was registered is no news, its first coins included. */
const lookAround = async ({ account, chains }: { account: WatchedAccount; chains: ServedChain[] }) => {
  const chain = await chains.find(({ network }) => network.id === account.networkId)?.open()
  if (!chain) return account
  await chain.giveFirstCoins(account)
  // Has to follow the gift: only a transaction that is already in the history gets into `known`.
  const { data } = await chain.readHistory({ account, limit: historyLimit })
  return { ...account, known: data.map(identify) }
}

export const registerAccounts = async ({
  client,
  input: { client: info, syncMethod, syncAccounts },
  chains,
}: {
  client: Client
  input: Record<string, unknown>
  chains: ServedChain[]
}): Promise<void> => {
  if (isRecord(info)) {
    const { hideValue, socketId, locale, figureLocale } = info
    // Replaced as a whole, so a field that is missing this time is forgotten.
    client.info = {
      hideValue: hideValue === true,
      ...(typeof socketId === 'string' && { socketId }),
      ...(typeof locale === 'string' && { locale }),
      ...(typeof figureLocale === 'string' && { figureLocale }),
    }
  }
  // A list may arrive after the user has switched notifications off.
  const wanted = wantsNews(client) && Array.isArray(syncAccounts) ? syncAccounts : []
  const asked = await readAccounts({ syncAccounts: wanted, chains })
  const before = client.accounts
  const added = asked.filter((account) => !before.some((known) => isSame(known, account)))
  // If one look fails, the registration rejects before `client.accounts` is touched.
  const seen = await Promise.all(added.map((account) => lookAround({ account, chains })))
  const isComplete = syncMethod === ENotificationPushSyncMethod.override
  // With A and B watched and B and C asked for, an override leaves B and C, while other methods
  // leave A, B and C.
  const kept = client.accounts.flatMap((account) => {
    const newer = asked.find((other) => isSame(other, account))
    // Names and address come from the new list, but `known` must stay the old one, or payments not
    // yet told would be lost.
    if (newer) return { ...newer, known: account.known }
    return isComplete ? [] : account
  })
  client.accounts = [...kept, ...seen]
}
