/*
 * Imports an account from a fresh key on the network of the test's account, then has the dApp
 * service put it into the site's existing connection. Each step needs the one before: the import
 * gives the id, the id gives the address, and both go into the update.
 */
import { randomBytes } from 'node:crypto'
import type { playSites } from './playSites'
import { encodeSensitiveTextAsync } from '@secret/index'
import type { TestAccount } from './createWalletTestSet'

/** The user shows a connected site another account, one of a key of its own. Gives its address. */
export async function changeSiteAccount({
  app: { backgroundApi, account },
  origin,
  connection,
}: {
  app: TestAccount
  origin: string
  connection: Awaited<ReturnType<typeof playSites>>['connection']
}): Promise<string> {
  const { networkId } = account
  const { serviceAccount, serviceDApp } = backgroundApi
  // 32 random bytes make 64 hex digits, a new key each time, so repeated calls give different
  // accounts.
  const input = await encodeSensitiveTextAsync({ text: randomBytes(32).toString('hex') })
  const { accounts } = await serviceAccount.addImportedAccount({ input, networkId })
  const accountId = accounts[0]?.id ?? ''
  const { address } = await serviceAccount.getAccount({ accountId, networkId })
  await serviceDApp.changeConnectedAccount({
    origin,
    accountSelectorNum: 0,
    updatedAccountInfo: {
      ...connection,
      accountId,
      address,
      walletId: 'imported',
      indexedAccountId: undefined,
      othersWalletAccountId: accountId,
    },
    storageType: 'injectedProvider',
  })
  return address
}
