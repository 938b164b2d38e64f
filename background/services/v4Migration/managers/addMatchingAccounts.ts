/*
 * Adds the accounts that one imported input can make on a network, as far as they have the address
 * of the v4 account. The service names the derive types for the input and the account's template;
 * each is tried in turn through add, and onAccountMigrated has finished with an added account
 * before the next type is tried. The result lists what was added and is empty where nothing
 * matched.
 */
import { encodeSensitiveTextAsync } from '@secret/index'
import type { GeneralInput } from '@chains/base/types'
import type { DBAccount } from '@shared/types/dbAccount'
import type { V4DBAccount } from '@shared/types/v4Records'
import type { ImportOptions, ImportResult } from '../../account/imported/addPreparedAccounts'
import type { V4MigrationForAccount } from './V4MigrationForAccount'

export type OnAccountMigrated = (v5account: DBAccount, v4account: V4DBAccount) => Promise<void>

/** One key may make several accounts: only those with the old account's address are added. */
export async function addMatchingAccounts({
  manager,
  networkId,
  v4account,
  input,
  step,
  add,
  onAccountMigrated,
}: {
  manager: V4MigrationForAccount
  networkId: string
  v4account: V4DBAccount
  input: GeneralInput
  /** For the log. */
  step: string
  add: (options: ImportOptions) => Promise<ImportResult>
  onAccountMigrated: OnAccountMigrated
}): Promise<DBAccount[]> {
  const { logger } = manager.v4dbHubs
  const deriveTypes = await manager.backgroundApi.serviceNetwork.getAccountImportingDeriveTypes({
    ...input,
    input: await encodeSensitiveTextAsync({ text: input.input }),
    accountId: v4account.id,
    networkId,
    template: await manager.fixV4AccountTemplate({ v4account }),
  })
  const added: DBAccount[] = []
  for (const deriveType of deriveTypes) {
    const payload = JSON.stringify({ deriveType, networkId })
    logger.log({ name: 'loop each deriveType', type: 'info', payload })
    const account = await logger.runAsyncWithCatch(
      async () => {
        // add is told the old address, so a type that leads elsewhere adds nothing and accounts[0]
        // is undefined.
        const { accounts } = await add({
          fallbackName: v4account.name,
          networkId,
          deriveType,
          skipAddIfNotEqualToAddress: v4account.address,
        })
        return accounts[0]
      },
      {
        name: step,
        logResultFn: (result) =>
          JSON.stringify({
            deriveType,
            id: result?.id,
            name: result?.name,
            type: result?.type,
            address: result?.address,
            coinType: result?.coinType,
          }),
        // A type that fails counts like one that doesn't match, and the loop goes on. Errors of
        // onAccountMigrated aren't caught here: they end the loop and reach the caller.
        errorResultFn: () => undefined,
      },
    )
    if (!account) continue
    await onAccountMigrated(account, v4account)
    added.push(account)
  }
  return added
}
