import type { BackgroundApi } from '@background/api/BackgroundApi'
import { emptyLists } from '@background/dbs/simple/entities/SimpleDbEntityLocalTokens'
import type {
  AccountTokenLists,
  LocalTokens,
} from '@background/dbs/simple/entities/SimpleDbEntityLocalTokens'
import { settingsPersistAtom } from '@background/states/atoms'
import { createPerf } from '@shared/helpers/createPerf'
import { EPerformanceTimerLogNames } from '@shared/helpers/EPerformanceTimerLogNames'
import type { AccountToken } from '@shared/types/serverToken'
import { getApiAccount } from '../account/queries/getApiAccount'

type Owner = { accountId: string; networkId: string }

/** What the home screen showed of an account last. */
export async function getAccountLocalTokens({
  backgroundApi,
  accountId,
  networkId,
  accountAddress = '',
  xpub,
  simpleDbLocalTokensRawData,
}: Owner & {
  backgroundApi: BackgroundApi
  /** Looked up when neither of the two is given. */
  accountAddress?: string
  xpub?: string
  /** What was read before, to save one read an account. */
  simpleDbLocalTokensRawData?: LocalTokens
}): Promise<AccountTokenLists & Owner> {
  const owner = { accountId, networkId }
  const perf = createPerf({
    name: EPerformanceTimerLogNames.allNetwork__getAccountLocalTokens,
    params: owner,
  })
  const timed = async <Result>(label: string, run: () => Promise<Result>): Promise<Result> => {
    perf.markStart(label)
    const result = await run()
    perf.markEnd(label)
    return result
  }

  const { currencyInfo } = await settingsPersistAtom.get()
  const account =
    accountAddress || xpub
      ? { networkId, accountAddress, xpub }
      : await timed('getAccountXpubAndAddress', () => getApiAccount({ ...owner, backgroundApi }))
  const stored = await timed('getAccountTokenList', () =>
    backgroundApi.simpleDb.localTokens.getAccountTokenList({ ...account, simpleDbLocalTokensRawData }),
  )
  // Values in another currency would be taken for ones in the user's.
  const { currency = currencyInfo.id } = stored
  const lists = currency === currencyInfo.id ? stored : emptyLists
  perf.markStart('mapAccountTokenList')
  const own = {
    tokenList: setOwner({ tokens: lists.tokenList, owner }),
    smallBalanceTokenList: setOwner({ tokens: lists.smallBalanceTokenList, owner }),
    riskyTokenList: setOwner({ tokens: lists.riskyTokenList, owner }),
  }
  perf.markEnd('mapAccountTokenList')
  perf.done()
  return { ...lists, ...own, ...owner }
}

/** Accounts with the same address share what is stored. */
function setOwner({ tokens, owner }: { tokens: AccountToken[]; owner: Owner }): AccountToken[] {
  const [first] = tokens
  return !first || first.accountId === owner.accountId
    ? tokens
    : tokens.map((token) => ({ ...token, ...owner }))
}
