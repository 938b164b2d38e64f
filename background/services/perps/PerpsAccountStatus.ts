import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import {
  appIsLockedAtom,
  nothingOk,
  perpsAccountLoadingInfoAtom,
  perpsActiveAccountAtom,
  perpsActiveAccountStatusInfoAtom,
} from '@background/states/atoms'
import type { PerpsAccountStatusDetails } from '@background/states/atoms'
import { HYPERLIQUID_REFERRAL_CODE } from '@shared/constants/buildSettings'
import { HYPERLIQUID_AGENT_TTL_DEFAULT } from '@shared/constants/perps'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { KelvraLocalError, UserCancelFromOutside } from '@shared/errors'
import { hyperLiquidApiClients } from './hyperLiquidApiClients'
import { hyperLiquidCache } from './hyperLiquidCache'
import { toHex } from './toHex'
import { approveNewAgent, hasTradingAgent } from './tradingAgents'

/** What the user agrees to when enabling trading. */
export type TradingTerms = {
  accountAddress: string
  /** Until when the key may trade, in milliseconds. It can't withdraw. */
  validUntil: number
  /** The highest that may be taken of an order, in tenths of a basis point. */
  maxBuilderFee: number
  /** Who gets a share of the exchange's own fees. Missing where the account has named somebody already. */
  referralCode?: string
}

/** Whether the active account can trade, and what it takes to get there. */
export class PerpsAccountStatus {
  private readonly backgroundApi: BackgroundApi
  private newestCheck = 0
  private enabling: AbortController | undefined

  constructor(backgroundApi: BackgroundApi) {
    this.backgroundApi = backgroundApi
  }

  /** A check that is under way writes nothing any more. */
  async clear(): Promise<void> {
    this.newestCheck += 1
    await perpsActiveAccountStatusInfoAtom.set({ accountAddress: null, details: nothingOk })
  }

  /** Rejects when the exchange can't be asked; what was known stays then. */
  async check(): Promise<void> {
    this.newestCheck += 1
    const own = this.newestCheck
    const { accountAddress, accountId } = await perpsActiveAccountAtom.get()
    if (!accountAddress || (await appIsLockedAtom.get())) return
    const details = await this.findOut({ accountAddress, accountId })
    if (own !== this.newestCheck || (await appIsLockedAtom.get())) return
    await perpsActiveAccountStatusInfoAtom.set({ accountAddress, details })
  }

  async getTerms(): Promise<TradingTerms | undefined> {
    const { serviceHyperliquid, simpleDb } = this.backgroundApi
    const { accountAddress } = await perpsActiveAccountAtom.get()
    if (!accountAddress) return undefined
    // On a new phone nothing of it is stored yet.
    const [hasReferrer] = await Promise.all([
      // Who can't tell has it named.
      checkHasReferrer(accountAddress).catch(() => false),
      serviceHyperliquid.updatePerpsConfigByServerWithCache().catch(() => undefined),
    ])
    const { agentTTL = HYPERLIQUID_AGENT_TTL_DEFAULT, referralCode = HYPERLIQUID_REFERRAL_CODE } =
      await simpleDb.perp.getPerpData()
    const { expectMaxBuilderFee: maxBuilderFee } = await serviceHyperliquid.getBuilderFeeConfig()
    const validUntil = Date.now() + agentTTL
    return { accountAddress, validUntil, maxBuilderFee, ...(!hasReferrer && { referralCode }) }
  }

  /** Has the account sign what is missing, and nothing beyond the terms that were shown. */
  async enable({ accountAddress, validUntil, maxBuilderFee, referralCode }: TradingTerms): Promise<void> {
    const { backgroundApi } = this
    const { serviceHyperliquid, serviceHyperliquidExchange, servicePassword } = backgroundApi
    const { accountAddress: activeAddress, accountId } = await perpsActiveAccountAtom.get()
    if (!accountId || activeAddress !== accountAddress) {
      throw new KelvraLocalError('Another account was chosen meanwhile')
    }
    const user = { backgroundApi, userAddress: accountAddress }
    const enabling = new AbortController()
    this.enabling = enabling
    await this.showLoading(true)
    try {
      // With it, keys that are here already are found.
      await servicePassword.promptPasswordVerify({ reason: EReasonForNeedPassword.Trade })
      if (!(await this.isActivated(accountAddress))) {
        throw new KelvraLocalError('The exchange doesn’t know this account before its first deposit')
      }
      await serviceHyperliquidExchange.setup({ userAddress: accountAddress, userAccountId: accountId })
      enabling.signal.throwIfAborted()
      const statusDetails = { ...nothingOk }
      await serviceHyperliquid.checkBuilderFeeStatus({
        accountAddress,
        isEnableTradingTrigger: true,
        agreedFee: maxBuilderFee,
        statusDetails,
      })
      const isBound = await serviceHyperliquid.checkInternalRebateBindingStatusWithCache({
        accountId,
        accountAddress,
      })
      // The approval also has the wallet's rebate count for this account.
      if (!isBound || !(await hasTradingAgent(user))) {
        await approveNewAgent({ ...user, validUntil })
        hyperLiquidCache.reportedUser[accountAddress] = true
        // Trading works without, and the exchange refuses some accounts for good.
        await runAndLogFailure('The referrer could not be set', () =>
          this.setReferrer({ accountAddress, code: referralCode }),
        )
      }
    } catch (error) {
      throw enabling.signal.aborted ? enabling.signal.reason : error
    } finally {
      this.enabling = undefined
      // Orders would still be signed with the key from before.
      await serviceHyperliquidExchange.dispose()
      await runAndLogFailure('The account could not be checked', () => this.check())
      await this.showLoading(false)
    }
  }

  /** The user thinks better of it: nothing further is signed. */
  async stopEnabling(): Promise<void> {
    if (!this.enabling) return
    this.enabling.abort(new UserCancelFromOutside())
    await this.backgroundApi.serviceHyperliquidExchange.dispose()
  }

  private async findOut({
    accountAddress,
    accountId,
  }: {
    accountAddress: string
    accountId: string | null
  }): Promise<PerpsAccountStatusDetails> {
    const { backgroundApi } = this
    const { serviceHyperliquid } = backgroundApi
    const details = { ...nothingOk }
    const [activatedOk, agentOk, isBound] = await Promise.all([
      this.isActivated(accountAddress),
      hasTradingAgent({ backgroundApi, userAddress: accountAddress }),
      serviceHyperliquid.checkInternalRebateBindingStatusWithCache({ accountId, accountAddress }),
      serviceHyperliquid.checkBuilderFeeStatus({ accountAddress, statusDetails: details }),
    ])
    // Asked for together with the agent. A refusal mustn't keep anybody from trading.
    const referralCodeOk = agentOk || hyperLiquidCache.referrerCodeSetDone[accountAddress] === true
    const internalRebateBoundOk = isBound || hyperLiquidCache.reportedUser[accountAddress] === true
    return { ...details, activatedOk, agentOk, internalRebateBoundOk, referralCodeOk }
  }

  private async isActivated(accountAddress: string): Promise<boolean> {
    const { activatedUser } = hyperLiquidCache
    if (!activatedUser[accountAddress]) {
      const info = await hyperLiquidApiClients.getInfoClient()
      const { role } = await info.userRole({ user: toHex(accountAddress) })
      if (role === 'missing') return false
      activatedUser[accountAddress] = true
    }
    return true
  }

  /** One that the account already has stays. */
  private async setReferrer({
    accountAddress,
    code,
  }: {
    accountAddress: string
    code?: string
  }): Promise<void> {
    if (code && !(await checkHasReferrer(accountAddress))) {
      await this.backgroundApi.serviceHyperliquidExchange.setReferrerCode({ code })
    }
    hyperLiquidCache.referrerCodeSetDone[accountAddress] = true
  }

  private async showLoading(enableTradingLoading: boolean): Promise<void> {
    await perpsAccountLoadingInfoAtom.set((state) => ({ ...state, enableTradingLoading }))
  }
}

async function checkHasReferrer(accountAddress: string): Promise<boolean> {
  const info = await hyperLiquidApiClients.getInfoClient()
  return Boolean((await info.referral({ user: toHex(accountAddress) })).referredBy)
}
