/*
 * Answers the screens' questions about earn products and positions, and fetches the transactions
 * and messages that an account signs for them. Most methods prepare a request and pass it to the
 * server: an account id is resolved to an address, a vault is added where the provider works with
 * vaults, and an identity-checked address where the product asks for one. Product lists are cut
 * down to what the app's own staking settings enable. Some answers are memoized for a short time,
 * while TrackedStakes and EarnOrders look after what the app itself has to remember.
 */
import { vaultFactory } from '@chains/vaultFactory'
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { earnHelpers } from '@shared/earn/earnHelpers'
import type { EarnSignRequest } from '@shared/endpoints/earnCalls'
import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import type { EAvailableAssetsTypeEnum, ECheckAmountActionType } from '@shared/enums/earn'
import type { EInternalDappEnum } from '@shared/enums/internalDapp'
import { KelvraLocalError } from '@shared/errors'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'
import { takeOffWaiting } from '@shared/tokens/takeOffWaiting'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type {
  BabylonTrackingItem,
  EarnAccountParam,
  EarnAirdropDetail,
  EarnApyPoint,
  EarnAvailableAsset,
  EarnBanner,
  EarnBlockedRegion,
  EarnClaimableList,
  EarnFeeEstimate,
  EarnHistory,
  EarnInvestmentDetail,
  EarnManagePage,
  EarnPortfolioItem,
  EarnProductQuery,
  EarnQuestion,
  EarnRecommendedToken,
  EarnTransactionConfirmation,
  StakeProtocolListItem,
} from '@shared/types/earn'
import type { ProtocolDetailsV2Data } from '@shared/types/earnDetails'
import type { StakeProtocolDetails } from '@shared/types/earnFirstDetails'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { settingsPersistAtom } from '../../states/atoms'
import { unhideToken } from '../token/unhideToken'
import { describeEarnAccount } from './accounts/describeEarnAccount'
import { getEarnAccount } from './accounts/getEarnAccount'
import { getEarnAvailableAccounts, getEarnAvailableAccountsParams } from './accounts/getEarnAvailableAccounts'
import type { EarnOwner } from './accounts/getEarnAvailableAccounts'
import {
  buildClaimTransaction,
  buildStakeTransaction,
  buildUnstakeTransaction,
} from './build/buildEarnTransactions'
import { fetchApprovalState } from './build/fetchApprovalState'
import { findAllowedToken } from './build/findAllowedToken'
import { findSymbolByTokenAddress, getStakingConfigs } from './build/findStakingConfig'
import { readProductToken } from './build/readProductToken'
import { EarnOrders } from './orders/EarnOrders'
import { TrackedStakes } from './TrackedStakes'

type Account = { accountId: string; networkId: string }
/**
 * Both account ids are optional: without them a product is described for nobody in particular.
 */
type Product = EarnProductQuery & { accountId?: string; indexedAccountId?: string }
type ListQuery = Account & { symbol: string; provider?: string; vault?: string }
/**
 * Here the vault comes as `protocolVault`, and describeVault decides whether it is passed on.
 */
type AmountQuery = Omit<EarnProductQuery, 'vault'> & {
  action: ECheckAmountActionType
  amount?: string
  protocolVault?: string
}

/** In full, and 0 for what is no number. */
const writePlain = (amount: string | undefined): string => {
  const number = toDecimal(amount ?? '')
  // Written without an exponent: '1e-7' becomes '0.0000001', while 'abc' becomes '0'.
  return number.isFinite() ? number.toFixed() : '0'
}

const checkGiven = (fields: Record<string, string | undefined>): void => {
  // Reports the first missing field in the order in which the caller lists them. Empty text counts
  // as missing, but the text '0' passes.
  const missing = Object.entries(fields).find(([, value]) => !value)
  if (missing) throw new KelvraLocalError(`${missing[0]} is required`)
}

const describeVault = ({ provider, protocolVault }: { provider: string; protocolVault?: string }) =>
  earnHelpers.isVaultBasedProvider({ providerName: provider }) ? protocolVault : undefined

/** Lending and staking: what there is, what an account has in it, and the transactions that the server builds. */
export class ServiceStaking extends ServiceBase {
  // Products

  getStakingConfigs = this.forScreens(getStakingConfigs)
  /**
   * Made into a member like the other forScreens fields, from a function that lives in a module of
   * its own.
   */
  findSymbolByTokenAddress = this.forScreens(findSymbolByTokenAddress)

  /**
   * The currency isn't sent. It is a parameter so that the memo tells answers in different
   * currencies apart; without it, a change of currency could show the old amounts for up to five
   * seconds.
   */
  private readonly protocolList = memoize(
    // The server tells the amounts in the user's currency.
    async (symbol: string, _currency: string) =>
      (await this.backgroundApi.callServer('fetchEarnProtocols', { symbol })).protocols,
    { maxAge: getTimeDurationMs({ seconds: 5 }), max: 20 },
  )

  /** In the server's order, without those that the app doesn't offer. */
  @backgroundMethod()
  async getProtocolList({
    symbol,
    filterNetworkId,
  }: {
    symbol: string
    filterNetworkId?: string
  }): Promise<StakeProtocolListItem[]> {
    // Falsy both for a missing filter and for the id of all networks, and then every protocol
    // passes the filter below.
    const isOneNetwork = filterNetworkId && !networkHelpers.isAllNetwork({ networkId: filterNetworkId })
    // Read anew on each call, outside the memo, so that a change of currency takes effect at once.
    const { id: currency } = (await settingsPersistAtom.get()).currencyInfo
    const protocols = (await this.protocolList(symbol, currency)).filter(
      ({ network }) => !isOneNetwork || network.networkId === filterNetworkId,
    )
    // One lookup per protocol, at the same index. The filter below depends on that pairing, so
    // `protocols` mustn't be reordered or cut in between.
    const configs = await Promise.all(
      protocols.map(({ network: { networkId }, provider }) =>
        this.getStakingConfigs({ networkId, symbol, provider: provider.name }),
      ),
    )
    // A protocol without settings is dropped just like one that is switched off.
    return protocols.filter((_, index) => configs[index]?.enabled)
  }

  /**
   * What is memoized is the filtered list, so the settings aren't looked up again for each caller.
   * A change in them shows once the five minutes are over.
   */
  private readonly availableAssets = memoize(
    async (type: EAvailableAssetsTypeEnum) =>
      this.keepOffered((await this.backgroundApi.callServer('fetchEarnAvailableAssets', { type })).assets),
    { maxWait: ANSWER_PATIENCE_MS, maxAge: getTimeDurationMs({ minute: 5 }) },
  )

  @backgroundMethod()
  getAvailableAssets({ type }: { type: EAvailableAssetsTypeEnum }): Promise<EarnAvailableAsset[]> {
    return this.availableAssets(type)
  }

  @backgroundMethod()
  async getProtocolDetailsV2(product: Product): Promise<ProtocolDetailsV2Data> {
    const { accountId } = product
    // The account id goes into the call's options and not into the request, where describeProduct
    // puts the address and the public key.
    return this.backgroundApi.callServer('fetchEarnDetails', await this.describeProduct(product), {
      accountId,
    })
  }

  /** The older record of a provider. */
  @backgroundMethod()
  async getProtocolDetails(product: Product): Promise<StakeProtocolDetails> {
    const { accountId } = product
    return this.backgroundApi.callServer('fetchEarnDetailsV1', await this.describeProduct(product), {
      accountId,
    })
  }

  /** What an account can do about a product now. What payments on their way take can't be deposited. */
  @backgroundMethod()
  async getManagePage({
    accountId,
    provider,
    ...product
  }: EarnProductQuery & {
    /**
     * Split off from the request and used for the waiting spends and the call's options. The
     * address and key below do go to the server, as the caller gives them.
     */
    accountId: string
    accountAddress: string
    publicKey?: string
  }): Promise<EarnManagePage> {
    const { callServer, serviceJournal } = this.backgroundApi
    const { networkId } = product
    const kycAccountAddress = await this.findKycAddress({ ...product, provider })
    // Before the balance, so that a block in between is never forgotten.
    const spends = await serviceJournal.fetchWaitingSpends({ accountId, networkId })
    // The KYC address is spread in only if there is one, so the request otherwise lacks the field
    // altogether.
    const page = await callServer(
      'fetchEarnManagePage',
      { ...product, provider: provider.toLowerCase(), ...(kycAccountAddress && { kycAccountAddress }) },
      { accountId },
    )
    const { balanceParsed: balance } = page.token
    const { backgroundApi } = this
    // What readProductToken returns replaces the server's token info, both for matching the
    // waiting spends and in the page handed back.
    const info = await readProductToken({ ...product, backgroundApi, provider, info: page.token.info })
    const address = info.isNative ? '' : info.address
    const { left } = takeOffWaiting({ networkId, address, balance, spends })
    // Only the token's info and balance are replaced; the rest of the page is passed on as the
    // server sent it.
    return { ...page, token: { ...page.token, info, balanceParsed: left } }
  }

  /** The oldest first. */
  @backgroundMethod()
  async getApyHistory({ provider, ...product }: EarnProductQuery): Promise<EarnApyPoint[]> {
    return this.backgroundApi.callServer('fetchEarnApyHistory', {
      ...product,
      provider: provider.toLowerCase(),
    })
  }

  // The home

  private readonly banners = memoize(() => this.backgroundApi.callServer('fetchEarnBanners', {}), {
    maxWait: ANSWER_PATIENCE_MS,
    maxAge: getTimeDurationMs({ minute: 1 }),
  })

  @backgroundMethod()
  async fetchEarnHomePageBannerList(): Promise<EarnBanner[]> {
    return this.banners()
  }

  @backgroundMethod()
  async clearEarnHomePageBannerListCache(): Promise<void> {
    // Makes the next fetch ask the server even if the minute isn't over.
    this.banners.clear()
  }

  private readonly questions = memoize(
    async () => (await this.backgroundApi.callServer('fetchEarnQuestions', {})).list,
    { maxWait: ANSWER_PATIENCE_MS, maxAge: getTimeDurationMs({ minute: 1 }) },
  )

  @backgroundMethod()
  async getFAQListForHome(): Promise<EarnQuestion[]> {
    return this.questions()
  }

  /** The notice for a place from which nobody may earn; null for all others. */
  @backgroundMethod()
  async getBlockRegion(): Promise<EarnBlockedRegion | null> {
    const { callServer, serviceIpTable } = this.backgroundApi
    try {
      // The server would see where the address lies, and not the user.
      if (await serviceIpTable.isUsingIpConnection()) return null
      const { isBlockedRegion, notification } = await callServer('fetchEarnBlockedRegion', {})
      // Gives the notice only if the region is blocked and a notice came with it. A region that
      // isn't blocked, a block without a notice and a failed call all end as null, so callers
      // can't tell these cases apart.
      return (isBlockedRegion && notification) || null
    } catch {
      return null
    }
  }

  // Accounts and what they have

  getEarnAccount = this.forScreens(getEarnAccount)
  getEarnAvailableAccounts = this.forScreens(getEarnAvailableAccounts)
  getEarnAvailableAccountsParams = this.forScreens(getEarnAvailableAccountsParams)

  /** Networks that don't answer are missing in the sums, which then say so. */
  @backgroundMethod()
  async fetchAccountOverview(owner: EarnOwner): Promise<{
    totalFiatValue: string
    earnings24h: string
    hasClaimableAssets: boolean
    isIncomplete: boolean
  }> {
    const accounts = await this.getEarnAvailableAccountsParams(owner)
    // One request per account. `allSettled` waits for all of them and lets one failure pass
    // without losing the other answers.
    const answers = await Promise.allSettled(
      accounts.map((account) => this.backgroundApi.callServer('fetchEarnOverview', account)),
    )
    const overviews = answers.flatMap((answer) => (answer.status === 'fulfilled' ? [answer.value] : []))
    // Only the first failure is kept, to be thrown if no request succeeded. With no accounts there
    // is neither a failure nor an overview, so the result is zero sums that count as complete.
    const [failure] = answers.flatMap((answer) => (answer.status === 'rejected' ? [answer.reason] : []))
    // Nothing known isn't the same as nothing there.
    if (failure && overviews.length === 0) throw failure
    // Adds up as decimals, so '0.1' and '0.2' give '0.3' and not a rounding tail. A field that is
    // missing or empty counts as 0.
    const add = (field: 'totalFiatValue' | 'earnings24h') =>
      overviews.reduce((sum, overview) => sum.plus(overview[field] || 0), toDecimal(0)).toFixed()
    // If one of three accounts fails, the sums cover the other two, and 2 < 3 sets `isIncomplete`.
    return {
      totalFiatValue: add('totalFiatValue'),
      earnings24h: add('earnings24h'),
      hasClaimableAssets: overviews.some(({ canClaim }) => canClaim),
      isIncomplete: overviews.length < answers.length,
    }
  }

  /**
   * The accounts are the memo's argument, so another set of accounts gets an answer of its own.
   * Two seconds are enough to join calls that come close together.
   */
  private readonly recommendations = memoize(
    async (accounts: EarnAccountParam[]) => {
      // The default lets a reply without tokens pass through keepOffered as an empty list.
      const { tokens = [], ...others } = await this.backgroundApi.callServer('fetchEarnRecommendations', {
        accounts,
      })
      return { ...others, tokens: await this.keepOffered(tokens) }
    },
    { maxAge: getTimeDurationMs({ seconds: 2 }), max: 5 },
  )

  @backgroundMethod()
  async fetchAllNetworkAssetsV2(owner: EarnOwner): Promise<{ tokens: EarnRecommendedToken[] }> {
    // Without an account id the server is asked with an empty list of accounts, and the available
    // accounts aren't looked up at all.
    return this.recommendations(owner.accountId ? await this.getEarnAvailableAccountsParams(owner) : [])
  }

  @backgroundMethod()
  async getAccountAsset(accounts: EarnAccountParam[]): Promise<{
    accounts: (EarnAccountParam & { tokens: (EarnRecommendedToken & { orderIndex: number })[] })[]
  }> {
    const { tokens } = await this.backgroundApi.callServer('fetchEarnAccountAssets', { accounts })
    // Numbered before the tokens are split up, so each one keeps its place in the whole reply. If
    // the networks come as A, B, A, the account on A gets the indexes 0 and 2.
    const ordered = tokens.map((token, orderIndex) => ({ ...token, orderIndex }))
    // Tokens are matched by network alone: accounts on the same network get the same tokens, and
    // an account without a match gets an empty list.
    return {
      accounts: accounts.map((account) => ({
        ...account,
        tokens: ordered.filter(({ networkId }) => networkId === account.networkId),
      })),
    }
  }

  @backgroundMethod()
  async fetchInvestmentDetailV2({
    accountId,
    ...query
  }: ServerRequest<'fetchEarnInvestment'> & { accountId?: string }): Promise<EarnInvestmentDetail> {
    // `query` keeps its provider and symbol, which decide whether a KYC address is needed, while
    // the account id is held back for the call's options.
    const kycAccountAddress = await this.findKycAddress(query)
    return this.backgroundApi.callServer(
      'fetchEarnInvestment',
      { ...query, ...(kycAccountAddress && { kycAccountAddress }) },
      { accountId },
    )
  }

  @backgroundMethod()
  async fetchAirdropInvestmentDetail({
    accountId,
    ...query
  }: ServerRequest<'fetchEarnAirdrops'> & { accountId?: string }): Promise<EarnAirdropDetail> {
    return this.backgroundApi.callServer('fetchEarnAirdrops', query, { accountId })
  }

  /**
   * Field initializers run after the base class's constructor, so ServiceBase must have made
   * `backgroundApi` available by then.
   */
  private readonly trackedStakes = new TrackedStakes(this.backgroundApi)

  @backgroundMethod()
  async getPortfolioList({
    accountId,
    networkId,
    ...query
  }: Account & { symbol?: string; provider?: string }): Promise<EarnPortfolioItem[]> {
    const account = await describeEarnAccount({ accountId, networkId })
    const items = await this.backgroundApi.callServer(
      'fetchEarnPositions',
      { ...account, ...query },
      { accountId },
    )
    // Stakes that the server now lists are taken off the local tracking. This is awaited before
    // the answer goes out, so that a screen asking for pending stakes next doesn't show the same
    // stake twice.
    await this.trackedStakes.dropListed(items)
    return items
  }

  /** Bitcoin stakes that the server doesn't list yet. */
  @backgroundMethod()
  getPendingActivationPortfolioList(account: Account): Promise<EarnPortfolioItem[]> {
    // The tracked stakes in the form of portfolio items, so that a screen can show them beside the
    // server's list.
    return this.trackedStakes.describe(account)
  }

  @backgroundMethod()
  getBabylonTrackingItems(account: Account): Promise<BabylonTrackingItem[]> {
    // The same tracked stakes as plain tracking items, as they were handed to
    // addBabylonTrackingItem.
    return this.trackedStakes.list(account)
  }

  @backgroundMethod()
  addBabylonTrackingItem(item: BabylonTrackingItem): Promise<void> {
    return this.trackedStakes.add(item)
  }

  @backgroundMethod()
  async getClaimableList({ accountId, networkId, ...query }: ListQuery): Promise<EarnClaimableList> {
    // The account id itself isn't sent: the request carries what describeEarnAccount makes of it,
    // followed by the caller's query.
    const account = await describeEarnAccount({ accountId, networkId })
    return this.backgroundApi.callServer('fetchEarnClaimable', { ...account, ...query })
  }

  @backgroundMethod()
  async getWithdrawList({ accountId, networkId, ...query }: ListQuery): Promise<EarnClaimableList> {
    const account = await describeEarnAccount({ accountId, networkId })
    return this.backgroundApi.callServer('fetchEarnWithdrawable', { ...account, ...query })
  }

  /** The newest first. */
  @backgroundMethod()
  async getStakeHistory({
    accountId,
    networkId,
    protocolVault,
    ...query
  }: Account & {
    symbol?: string
    provider?: string
    protocolVault?: string
    type?: string
    cursor?: string
  }): Promise<EarnHistory> {
    const { callServer, serviceAccount } = this.backgroundApi
    const accountAddress = await serviceAccount.getAccountAddressForApi({ accountId, networkId })
    // Without a provider the vault stays out even if one was given, since the provider decides
    // whether a vault applies.
    const vault = query.provider && describeVault({ provider: query.provider, protocolVault })
    return callServer('fetchEarnHistory', { accountAddress, networkId, ...query, ...(vault && { vault }) })
  }

  /** What was sent for a provider and isn't in a block yet. */
  @backgroundMethod()
  async fetchLocalStakingHistory({
    stakeTag,
    ...account
  }: Account & { stakeTag: string }): Promise<AccountHistoryTx[]> {
    const { serviceAccount, serviceHistory } = this.backgroundApi
    // Neither lookup needs the other, so both run at once.
    const [xpub, accountAddress] = await Promise.all([
      serviceAccount.getAccountXpub(account),
      serviceAccount.getAccountAddressForApi(account),
    ])
    const { networkId } = account
    const txs = await serviceHistory.getAccountLocalHistoryPendingTxs({ networkId, accountAddress, xpub })
    // Transactions without staking info or tags give undefined here and are left out.
    return txs.filter(({ stakingInfo }) => stakingInfo?.tags?.includes(stakeTag))
  }

  /** Seconds between two looks at what is on its way. */
  @backgroundMethod()
  async getFetchHistoryPollingInterval({ networkId }: { networkId: string }): Promise<number> {
    const settings = await this.backgroundApi.serviceNetwork.getVaultSettings({ networkId })
    // Chains that set no interval of their own get 30 seconds. With `??`, an interval of 0 would
    // be kept.
    return settings.stakingResultPollingInterval ?? 30
  }

  // Identity checks

  @backgroundMethod()
  async getEthenaKycAddress(): Promise<string | undefined> {
    // The first of the stored addresses, or undefined as long as no check has been passed.
    return (await this.backgroundApi.simpleDb.earnExtra.getEthenaKycAddresses()).at(0)
  }

  @backgroundMethod()
  async checkEthenaKycStatusByAccounts(request: ServerRequest<'checkEthenaKyc'>): Promise<boolean> {
    const { callServer, simpleDb } = this.backgroundApi
    try {
      const answers = await callServer('checkEthenaKyc', request)
      // Any other status counts as not passed, so one verified account among several is enough for
      // `true`.
      const passed = answers.filter(({ kycVerifyStatus }) => kycVerifyStatus === 'verified')
      // Returns before the write, so a check that nobody passes leaves the stored addresses as
      // they were.
      if (passed.length === 0) return false
      // Stored before `true` is returned, so that a caller who goes on to load a product finds the
      // address through findKycAddress.
      await simpleDb.earnExtra.setEthenaKycAddresses(passed.map(({ accountAddress }) => accountAddress))
      return true
    } catch {
      // A failed call looks like a check that wasn't passed: `false` also stands for "not known".
      return false
    }
  }

  // Before a payment

  @backgroundMethod()
  async fetchTokenAllowance({
    accountId,
    networkId,
    ...query
  }: Account & Record<string, unknown>): Promise<{ allowance: string }> {
    const { callServer, serviceAccount } = this.backgroundApi
    const accountAddress = await serviceAccount.getAccountAddressForApi({ accountId, networkId })
    // The query is open to arbitrary fields, so the resolved address and the network come last and
    // win over fields of the same name.
    return callServer('fetchEarnAllowance', { ...query, accountAddress, networkId })
  }

  fetchApprovalState = this.forScreens(fetchApprovalState)
  findAllowedToken = this.forScreens(findAllowedToken)

  /** A refused amount comes as the answer's code and message. */
  @backgroundMethod()
  async checkAmount({
    networkId,
    accountId,
    symbol,
    provider,
    action,
    amount,
    protocolVault,
    withdrawAll,
  }: AmountQuery & { accountId: string; withdrawAll?: boolean }): Promise<{
    code: number
    message: string
    data: unknown
  }> {
    // Stops before the account lookup, which needs both ids. An empty symbol or amount isn't
    // refused here.
    if (!networkId || !accountId || !provider) {
      throw new KelvraLocalError('networkId or accountId or provider not found')
    }
    const { accountAddress } = await describeEarnAccount({ accountId, networkId })
    // The raw call is used because its envelope includes the code and message, which callers need
    // to explain a refused amount. The amount is written out in full, and the vault field is sent
    // even if no vault applies.
    const { envelope } = await this.backgroundApi.callServerRaw('checkEarnAmount', {
      networkId,
      accountAddress,
      symbol,
      provider,
      action,
      amount: writePlain(amount),
      vault: describeVault({ provider, protocolVault }) ?? '',
      withdrawAll,
    })
    return envelope
  }

  /** What an amount would bring. */
  @backgroundMethod()
  async getTransactionConfirmation({
    amount,
    ...query
  }: ServerRequest<'describeEarnTransaction'>): Promise<EarnTransactionConfirmation> {
    // The amount was split off from the query, so the server gets just the rewritten one: '1e3'
    // goes out as '1000'.
    return this.backgroundApi.callServer('describeEarnTransaction', { ...query, amount: writePlain(amount) })
  }

  @backgroundMethod()
  async estimateFee({
    protocolVault,
    amount = '',
    ...query
  }: AmountQuery & { accountAddress: string; identity?: string }): Promise<EarnFeeEstimate> {
    // For a provider without vaults this is undefined, and the field is then left out of the
    // request instead of being sent empty.
    const vault = describeVault({ provider: query.provider, protocolVault })
    return this.backgroundApi.callServer('estimateEarnFee', { ...query, amount, ...(vault && { vault }) })
  }

  // What is signed

  buildStakeTransaction = this.forScreens(buildStakeTransaction)
  buildUnstakeTransaction = this.forScreens(buildUnstakeTransaction)
  buildClaimTransaction = this.forScreens(buildClaimTransaction)

  /** The server's transaction in the form that the chain signs. */
  @backgroundMethod()
  async buildInternalDappTx({
    tx,
    internalDappType,
    ...account
  }: Account & { tx: unknown; internalDappType: EInternalDappEnum }): Promise<unknown> {
    // The form of a signable transaction differs between chains, so the account's vault does the
    // conversion. `tx` is passed on unchecked, as its type says.
    const vault = await vaultFactory.getVault(account)
    return vault.buildInternalDappEncodedTx({ internalDappTx: tx, internalDappType })
  }

  @backgroundMethod()
  async buildLidoEthPermitMessageData({
    amount,
    ...account
  }: Account & { amount: string }): Promise<EarnSignRequest> {
    const { callServer, serviceAccount } = this.backgroundApi
    const accountAddress = await serviceAccount.getAccountAddressForApi(account)
    // Names the network alone, so that the account id doesn't slip into the request with the rest
    // of `account`.
    return callServer('fetchLidoPermit', { amount, accountAddress, networkId: account.networkId })
  }

  /** Hold it against the form before it is signed: `readEarnPermit`. */
  @backgroundMethod()
  async buildPermit2ApproveSignData(
    request: ServerRequest<'fetchEarnSignRequest'>,
  ): Promise<EarnSignRequest> {
    const { networkId, provider, symbol, accountAddress, vault, amount } = request
    // A permit needs the vault and the amount besides the four fields that a registration needs.
    // The check runs before the server is called and names the field that is missing.
    checkGiven({ networkId, provider, symbol, accountAddress, vault, amount })
    return this.backgroundApi.callServer('fetchEarnSignRequest', request)
  }

  @backgroundMethod()
  async buildRegisterSignMessageData(
    request: EarnProductQuery & { accountAddress: string },
  ): Promise<EarnSignRequest> {
    const { networkId, provider, symbol, accountAddress } = request
    // Uses the same endpoint as the permit above, but without asking for a vault or an amount.
    checkGiven({ networkId, provider, symbol, accountAddress })
    return this.backgroundApi.callServer('fetchEarnSignRequest', request)
  }

  @backgroundMethod()
  async verifyRegisterSignMessage({
    signature,
    message,
    ...request
  }: EarnProductQuery & { accountAddress: string; signature: string; message: string }): Promise<
    ServerReply<'verifyEarnSignature'>
  > {
    const isEthena = earnHelpers.isEthenaProvider({ providerName: request.provider })
    // Signature and message were taken out of `request`, so for Ethena neither reaches the server.
    // Other providers get both.
    const proof = isEthena ? {} : { signature, message }
    return this.backgroundApi.callServer('verifyEarnSignature', { ...request, ...proof })
  }

  /** For providers that send a withdrawal themselves, which the account has only signed. */
  @backgroundMethod()
  async unstakePush({ accountId, networkId, ...more }: Account & Record<string, unknown>): Promise<unknown> {
    const { accountAddress } = await describeEarnAccount({ accountId, networkId })
    // The extra fields come first, so they can't replace the address that was resolved from the
    // account.
    return this.backgroundApi.callServer('pushEarnUnstake', { ...more, accountAddress, networkId })
  }

  @backgroundMethod()
  async babylonClaimRecord({
    accountId,
    networkId,
    ...more
  }: Account & Record<string, unknown>): Promise<unknown> {
    const vault = await vaultFactory.getVault({ accountId, networkId })
    // Taken from the vault's account because the record needs the public key as well as the
    // address.
    const { address: accountAddress, pub: publicKey } = await vault.getAccount()
    return this.backgroundApi.callServer('recordEarnClaim', { ...more, accountAddress, publicKey, networkId })
  }

  // For other services

  private readonly orders = new EarnOrders(this.backgroundApi)

  /**
   * Without the decorator that the methods above carry: this one and those below are called by
   * other services in the background.
   */
  addEarnOrder(tx: AccountHistoryTx): Promise<void> {
    const { accountId, networkId } = tx.decodedTx
    // The token that the account gets in return, if there is one; otherwise this is undefined.
    const address = tx.stakingInfo?.receive?.token.address
    // Started without waiting, so that the order is recorded without delay.
    void unhideToken({ backgroundApi: this.backgroundApi, accountId, networkId, address })
    return this.orders.add(tx)
  }

  /** The payment that was to carry it out has failed at once. */
  dropEarnOrder(tx: AccountHistoryTx): Promise<void> {
    return this.orders.drop(tx)
  }

  /** A payment was sent, or has ended. */
  updateEarnOrders(): Promise<void> {
    return this.orders.reportAll()
  }

  forgetAccounts(accountIds: string[]): Promise<void> {
    return this.orders.forget(accountIds)
  }

  /** Servers also know products that the app has no settings for: those could be looked at, and not be used. */
  private async keepOffered<Token extends EarnRecommendedToken>(tokens: Token[]): Promise<Token[]> {
    const offered = await Promise.all(
      tokens.map(async (token) => {
        const { symbol } = token
        // The symbol stands on the token and not on its protocols, so it is added for each lookup.
        // The results keep the order of `token.protocols`, which the filter by index needs.
        const configs = await Promise.all(
          token.protocols.map((product) => this.getStakingConfigs({ ...product, symbol })),
        )
        return { ...token, protocols: token.protocols.filter((_, at) => configs[at]?.enabled) }
      }),
    )
    // A token with two protocols, one of them enabled, stays with that one. A token that has lost
    // all its protocols is dropped.
    return offered.filter(({ protocols }) => protocols.length > 0)
  }

  private async describeProduct({
    accountId = '',
    indexedAccountId,
    provider,
    ...product
  }: Product): Promise<ServerRequest<'fetchEarnDetails'>> {
    const { networkId } = product
    const owner = { accountId, indexedAccountId, networkId, btcOnlyTaproot: true }
    // Either id is enough for a lookup. With neither, the product is described without any account
    // fields.
    const earnAccount = accountId || indexedAccountId ? await this.getEarnAccount(owner) : null
    // Skipped without an account, so a KYC address isn't sent for a visitor who has none.
    const kycAccountAddress = earnAccount && (await this.findKycAddress({ ...product, provider }))
    // Provider names go out in lower case here, while findKycAddress above gets the name as the
    // caller wrote it.
    return {
      ...product,
      provider: provider.toLowerCase(),
      ...(earnAccount && {
        accountAddress: earnAccount.accountAddress,
        publicKey: earnAccount.account.pub,
      }),
      ...(kycAccountAddress && { kycAccountAddress }),
    }
  }

  private async findKycAddress({
    provider,
    symbol,
  }: {
    provider: string
    symbol: string
  }): Promise<string | undefined> {
    // Both must hold: another token of Ethena needs no such address, and neither does USDe at
    // another provider. The symbol is compared in upper case, so 'USDe' matches.
    const isNeeded =
      earnHelpers.isEthenaProvider({ providerName: provider }) && symbol.toUpperCase() === 'USDE'
    return isNeeded ? this.getEthenaKycAddress() : undefined
  }
}
