/*
 * Resolves the account for its network first, then hands its fields and the token lists to the
 * local token store in one update.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { AccountTokenLists } from '@background/dbs/simple/entities/SimpleDbEntityLocalTokens'
import type { DBAccount } from '@shared/types/dbAccount'
import { getApiAccount } from '../account/queries/getApiAccount'

/** Keeps what the home screen shows of an account, for its next start. */
export async function updateAccountLocalTokens({
  backgroundApi,
  accountId,
  networkId,
  dbAccount,
  ...lists
}: AccountTokenLists & {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  dbAccount?: DBAccount
}): Promise<void> {
  const account = await getApiAccount({ backgroundApi, accountId, networkId, dbAccount })
  // The lists are spread last, so they would win over an account field of the same name.
  await backgroundApi.simpleDb.localTokens.updateAccountTokenList({ ...account, ...lists })
}
