import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { CustomTokens } from '@background/dbs/simple/customTokenRecords'
import type { AccountTokenLists } from '@background/dbs/simple/entities/SimpleDbEntityLocalTokens'
import { settingsPersistAtom } from '@background/states/atoms'
import { vaultFactory } from '@chains/vaultFactory'
import { UnreadableAnswerError } from '@shared/errors'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { DBAccount } from '@shared/types/dbAccount'
import type { AccountTokenList, AccountTokenListPart } from '@shared/types/serverToken'
import type { ApiAccount } from '../account/queries/ApiAccount'
import { getApiAccount } from '../account/queries/getApiAccount'
import { applyRiskChoices } from './applyRiskChoices'
import type { RiskChoices } from './applyRiskChoices'
import type { TokenListCache } from './createTokenListCache'

export type AccountTokensQuery = {
  accountId: string
  networkId: string
  dbAccount?: DBAccount
  /** Tells the server what the list is for. */
  flag?: string
  // What was read before, to save one read an account.
  customTokensRawData?: CustomTokens
  riskChoices?: RiskChoices
}

const emptyPart: AccountTokenListPart = { data: [], map: {}, keys: '', fiatValue: '0' }

/** The tokens of one account on one network with what they are worth, as the user wants to see them. */
export async function fetchAccountTokens({
  backgroundApi,
  signal,
  keepLists,
  ...query
}: AccountTokensQuery & {
  backgroundApi: BackgroundApi
  signal: AbortSignal
  keepLists: TokenListCache['add']
}): Promise<AccountTokenList> {
  const { simpleDb, serviceToken } = backgroundApi
  const { accountId, networkId, flag, customTokensRawData } = query
  const account = await getApiAccount({ ...query, backgroundApi })
  const { accountAddress, xpub } = account
  if (!accountAddress && !xpub) {
    const { request } = defaultLogger.token
    request.fetchAccountTokenAccountAddressAndXpubBothEmpty({
      params: { accountId, networkId },
      accountAddress,
      xpub,
    })
    return { tokens: emptyPart, smallBalanceTokens: emptyPart, riskTokens: emptyPart }
  }

  const customQuery = { accountId, networkId, customTokensRawData }
  const [customTokens, hiddenTokens, knownContracts, choices, vault, { currencyInfo }] = await Promise.all([
    simpleDb.customTokens.getCustomTokens(customQuery),
    simpleDb.customTokens.getHiddenTokens(customQuery),
    listKnownContracts({ backgroundApi, account, customTokensRawData }),
    query.riskChoices ?? serviceToken.getRiskChoices({ networkId }),
    vaultFactory.getVault({ accountId, networkId }),
    settingsPersistAtom.get(),
  ])
  const reply = await vault.fetchTokenList({
    accountId,
    signal,
    flag,
    knownContracts,
    requestApiParams: {
      ...account,
      contractList: customTokens.map(({ address }) => address),
      hiddenTokens: hiddenTokens.map(({ address }) => address),
    },
  })
  const { mergeDeriveAssetsEnabled: mergeAssets } = await vault.getVaultSettings()
  const own = (part: AccountTokenListPart): AccountTokenListPart => ({
    ...part,
    data: part.data.map((token) => ({ ...token, accountId, networkId, mergeAssets })),
  })
  const { tokens, smallBalanceTokens, riskTokens } = reply.data.data
  // Sums over several networks and addresses would be without it. What was known before stands.
  const lacksCoin = ({ data, map }: AccountTokenListPart) =>
    data.some(({ isNative, $key }) => isNative && !map[$key])
  if ([tokens, smallBalanceTokens].some(lacksCoin))
    throw new UnreadableAnswerError('The server gave no balance of the coin')
  const list = applyRiskChoices({
    list: {
      tokens: own(tokens),
      smallBalanceTokens: own(smallBalanceTokens),
      riskTokens: own(riskTokens),
    },
    choices,
  })
  keepLists({ account, lists: { ...toStoredLists(list), currency: currencyInfo.id } })
  return list
}

/** A node can't tell which tokens an account was sent, so it is asked for all that this phone knows there. */
async function listKnownContracts({
  backgroundApi: { serviceNetwork, simpleDb },
  account,
  customTokensRawData,
}: Pick<AccountTokensQuery, 'customTokensRawData'> & {
  backgroundApi: BackgroundApi
  account: ApiAccount
}): Promise<string[]> {
  const { networkId } = account
  if (!(await serviceNetwork.isCustomNetwork({ networkId }))) return []
  const [added, { tokenList }] = await Promise.all([
    simpleDb.customTokens.getAddedContracts({ networkId, customTokensRawData }),
    // The account that had added them may be gone.
    simpleDb.localTokens.getAccountTokenList(account),
  ])
  return [...added, ...tokenList.map(({ address }) => address)]
}

function toStoredLists({ tokens, smallBalanceTokens, riskTokens }: AccountTokenList): AccountTokenLists {
  return {
    tokenList: tokens.data,
    smallBalanceTokenList: smallBalanceTokens.data,
    riskyTokenList: riskTokens.data,
    tokenListMap: { ...tokens.map, ...smallBalanceTokens.map, ...riskTokens.map },
    tokenListValue: toDecimalOr(0, tokens.fiatValue)
      .plus(toDecimalOr(0, smallBalanceTokens.fiatValue))
      .toFixed(),
  }
}
