/*
 * Finds the accounts that the params stand for, asks for the custom and the hidden tokens of each,
 * and flattens the answers into two lists. Repeats are left in.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { listTokenAccounts } from '@kit/hooks/homeAccount/listTokenAccounts'
import type { TokenManagerParams } from '@shared/routes'

/** The tokens that the user has added to the account's lists or taken off them. */
export async function loadManagedTokens(params: TokenManagerParams) {
  const { serviceCustomToken, serviceNetwork } = backgroundApiProxy
  const { mergeDeriveAssetsEnabled = false } = await serviceNetwork.getVaultSettings(params)
  // Derive types are merged only if the network's settings say so and there is an indexed account.
  const accounts = await listTokenAccounts({
    ...params,
    mergesDeriveTypes: mergeDeriveAssetsEnabled && params.indexedAccountId !== undefined,
  })
  // The requests run side by side, and one that fails makes the whole load fail.
  const [added, hidden] = await Promise.all([
    Promise.all(accounts.map((account) => serviceCustomToken.getCustomTokens(account))),
    Promise.all(accounts.map((account) => serviceCustomToken.getHiddenTokens(account))),
  ])
  return { added: added.flat(), hidden: hidden.flat() }
}
