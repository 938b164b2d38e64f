/*
 * Tells the exchange's page which builder fee goes with its orders, and has the user approve that
 * fee where needed. The stored config is compared with what the user has approved at the exchange
 * and with the account's value, which gives one status. If the status calls for it, the user signs
 * typed data, and the signature is sent to the exchange. Approved fees are cached, and the caches
 * are cleared before the signature and after the sending. A lookup that fails counts as unknown,
 * and when fee and balance are both unknown, the status names no fee.
 */
import type { ClearinghouseStateResponse } from '@nktkas/hyperliquid/api/info'
import { settingsPersistAtom } from '@background/states/atoms'
import { RequestError } from '@platform/ports/requests'
import { HYPER_LIQUID_CUSTOM_LOCAL_STORAGE_V2_PRESET } from '@shared/constants/perps'
import { KelvraError } from '@shared/errors'
import { memoize } from '@shared/helpers/memoize'
import { readFields } from '@shared/helpers/readFields'
import { stableStringify } from '@shared/helpers/stableStringify'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'
import { parseSignatureToRSV } from '@shared/perps/parseSignatureToRSV'
import type { PerpServerConfig } from '@shared/types/perpsConfig'
import type { DappRequest } from '@shared/types/dappRequest'
import { backgroundMethod } from '../../../api/backgroundMethod'
import { ServiceBase } from '../../../api/ServiceBase'
import { exchangeTransport } from '../createPerpsClients'
import { ExchangeReplyError } from '../ExchangeReplyError'
import { hyperLiquidApiClients } from '../hyperLiquidApiClients'
import { toHex } from '../toHex'
import { createApproveBuilderFeePayload } from './createApproveBuilderFeePayload'
import { toHyperLiquidWebDappLocale } from './toHyperLiquidWebDappLocale'

/**
 * While `canSetBuilderFee` is false, the expected fee is 0 and the address is empty, whatever the
 * config says.
 */
type BuilderFeeStatus = {
  isApprovedDone: boolean
  canSetBuilderFee: boolean
  /** Unknown while null. */
  currentMaxBuilderFee: number | null
  expectMaxBuilderFee: number
  expectBuilderAddress: string
  /**
   * Null when the lookup failed, but also when it was skipped because the fee is approved already.
   */
  accountValue: string | null
  shouldModifyPlaceOrderPayload: boolean
}

/**
 * These limits end the waiting, not the request: what was sent may still take effect afterwards.
 */
const APPROVED_FEE_TIMEOUT_MS = 8000
const EXCHANGE_TIMEOUT_MS = 5000

/** Undefined when the answer fails or takes too long. */
const orNothing = <Result>(answer: Promise<Result>, timeoutMs: number): Promise<Result | undefined> =>
  Promise.race([answer.catch(() => undefined), wait(timeoutMs).then(() => undefined)])

/** What the exchange's own page, opened in the app's browser, may ask of the app. */
export class ServiceWebviewPerp extends ServiceBase {
  isLocaleUpdatedByDappDone = false

  // The exchange

  async hyperliquidRequestBase(path: 'info' | 'exchange', body: unknown): Promise<unknown> {
    let reply: unknown
    try {
      reply = await exchangeTransport.request(path, body)
    } catch (error) {
      const { name, code, message } = readFields(error)
      // Both of these kinds get the first code and everything else the second. Parts of the error
      // that are missing are left out of the text.
      const isUnanswered = error instanceof RequestError || error instanceof ExchangeReplyError
      const details = [name, code, message].filter(Boolean).join(',')
      throw new KelvraError(`Hyperliquid API error ${isUnanswered ? 8712 : 6632}: ${details}`)
    }
    const { status, response } = readFields(reply)
    // The exchange can also refuse in a regular reply. That has to become an error here, or
    // callers would take the refusal for success.
    if (status === 'err')
      throw new KelvraError(typeof response === 'string' ? response : stableStringify(response))
    return reply
  }

  hyperliquidExchangeRequest = (signed: object): Promise<unknown> =>
    this.hyperliquidRequestBase('exchange', signed)

  async getClearinghouseState({ userAddress }: { userAddress: string }): Promise<ClearinghouseStateResponse> {
    const info = await hyperLiquidApiClients.getInfoClient()
    return info.clearinghouseState({ user: toHex(userAddress) })
  }

  async getAccountBalance(user: { userAddress: string }) {
    const { marginSummary, withdrawable } = await this.getClearinghouseState(user)
    const { accountValue, totalMarginUsed, totalNtlPos } = marginSummary
    return { accountValue, totalMarginUsed, totalNtlPos, withdrawable }
  }

  getUserApprovedMaxBuilderFee = (approved: {
    userAddress: string
    builderAddress: string
  }): Promise<number> => this.backgroundApi.serviceHyperliquid.getUserApprovedMaxBuilderFee(approved)
  /**
   * Fields are set from top to bottom, so this one must stay below the function that it wraps. An
   * answer can be up to an hour old, so an approval given meanwhile goes unseen until the cache is
   * cleared.
   */
  readonly getUserApprovedMaxBuilderFeeWithCache = memoize(this.getUserApprovedMaxBuilderFee, {
    max: 20,
    maxAge: getTimeDurationMs({ hour: 1 }),
  })
  /**
   * The service behind has a cache of its own for the same question. Clearing only one would leave
   * an outdated fee in the other.
   */
  clearUserApprovedMaxBuilderCache = (): void => {
    this.getUserApprovedMaxBuilderFeeWithCache.clear()
    this.backgroundApi.serviceHyperliquid.getUserApprovedMaxBuilderFeeWithCache.clear()
  }

  // The page

  /** The app's language goes with the first answer only: from then on the user may choose another one in the page. */
  private async takeLocale(): Promise<{ locale: string; storedLocale?: string }> {
    if (this.isLocaleUpdatedByDappDone) return { locale: '' }
    // Set before anything is awaited, so that a second call arriving meanwhile doesn't get the
    // language too.
    this.isLocaleUpdatedByDappDone = true
    const { locale: storedLocale } = await settingsPersistAtom.get()
    const locale = await this.backgroundApi.serviceSetting.getCurrentLocale()
    return { locale: toHyperLiquidWebDappLocale(locale), storedLocale }
  }

  @backgroundMethod()
  async getBuilderFeeConfig(): Promise<{
    locale: string
    storedLocale?: string
    customLocalStorage: Record<string, unknown>
    customLocalStorageV2: PerpServerConfig['customLocalStorageV2']
    expectBuilderAddress: string
    expectMaxBuilderFee: number
    shouldModifyPlaceOrderPayload: boolean
    customSettings: PerpServerConfig['customSettings']
  }> {
    const { serviceHyperliquid, simpleDb } = this.backgroundApi
    // Not awaited: this answer is made from what is stored, and a newer config serves later calls.
    // The catch keeps a failed update from becoming an unhandled rejection.
    serviceHyperliquid.updatePerpsConfigByServerWithCache().catch(() => undefined)
    const data = await simpleDb.perp.getPerpData()
    const language = await this.takeLocale()
    // Later entries win: stored ones replace the defaults above them, and the language, when there
    // is one, replaces a stored setting. A missing or negative fee becomes 0.
    return {
      ...language,
      customLocalStorage: {
        'hyperliquid.coin_selector.tab': JSON.stringify('perps'),
        activeCoin: 'BTC',
        ...data.hyperliquidCustomLocalStorage,
        ...(language.locale && { 'hyperliquid.locale-setting': JSON.stringify(language.locale) }),
      },
      customLocalStorageV2: {
        ...HYPER_LIQUID_CUSTOM_LOCAL_STORAGE_V2_PRESET,
        ...data.hyperliquidCustomLocalStorageV2,
      },
      expectBuilderAddress: data.hyperliquidBuilderAddress ?? '',
      expectMaxBuilderFee: Math.max(data.hyperliquidMaxBuilderFee ?? 0, 0),
      shouldModifyPlaceOrderPayload: true,
      customSettings: data.hyperliquidCustomSettings,
    }
  }

  /** Where the fee can't be set, the page is to ask for none. */
  @backgroundMethod()
  async getUserBuilderFeeStatus({ userAddress }: { userAddress: string }): Promise<BuilderFeeStatus> {
    const {
      expectBuilderAddress: builderAddress,
      expectMaxBuilderFee,
      shouldModifyPlaceOrderPayload,
    } = await this.getBuilderFeeConfig()
    // Without a builder there is nothing to look up. The result is then undefined, as after a
    // failure, and can't equal the expected fee.
    const approved = builderAddress
      ? await orNothing(
          this.getUserApprovedMaxBuilderFeeWithCache({ userAddress, builderAddress }),
          APPROVED_FEE_TIMEOUT_MS,
        )
      : undefined
    // Only the very same fee counts. With 40 expected, approvals of 30 and of 50 both leave this
    // false.
    const isApprovedDone = approved === expectMaxBuilderFee
    // A standing approval settles the matter, so the balance is requested only without one. The
    // two waits come one after the other and can add up to 8000 + 5000 = 13000 ms.
    const balance = isApprovedDone
      ? undefined
      : await orNothing(this.getAccountBalance({ userAddress }), EXCHANGE_TIMEOUT_MS)
    const accountValue = balance?.accountValue ?? null
    // An account value of 0 is enough. An unknown or negative one is not.
    const canSetBuilderFee = isApprovedDone || (accountValue !== null && toDecimal(accountValue).gte(0))
    return {
      isApprovedDone,
      canSetBuilderFee,
      currentMaxBuilderFee: approved ?? null,
      expectMaxBuilderFee: canSetBuilderFee ? expectMaxBuilderFee : 0,
      expectBuilderAddress: canSetBuilderFee ? builderAddress : '',
      accountValue,
      shouldModifyPlaceOrderPayload,
    }
  }

  createApproveBuilderFeePayload = createApproveBuilderFeePayload

  /** As if the page itself had asked, so the user sees who wants the signature. */
  private async callEthereumProviderMethod(
    request: DappRequest,
    call: { method: string; params: unknown[] },
  ): Promise<{ result: unknown }> {
    // The spread keeps the rest of the request, such as its origin, while the page's own call is
    // replaced by the one given.
    return this.backgroundApi.handleProviderMethods({ ...request, scope: 'ethereum', data: call })
  }

  /** Has the user sign the approval of the builder's fee, unless it stands already. Without it the page trades, too. */
  async approveBuilderFeeIfRequired({
    request,
    userAddress,
    chainId,
    skipApproveAction,
  }: {
    request: DappRequest
    userAddress: string
    chainId: unknown
    skipApproveAction?: boolean
  }): Promise<BuilderFeeStatus> {
    const status = await this.getUserBuilderFeeStatus({ userAddress })
    const {
      expectBuilderAddress: builderAddress,
      expectMaxBuilderFee,
      isApprovedDone,
      canSetBuilderFee,
    } = status
    // No signature is needed when the caller only wants the status, no builder is configured, the
    // approval stands or the fee can't be set.
    if (skipApproveAction || !builderAddress || isApprovedDone || !canSetBuilderFee) return status
    // Whoever refuses now may have approved it on another device: the next check has to look.
    this.clearUserApprovedMaxBuilderCache()
    // A thousandth of the fee is the percentage, written with three decimals: 40 gives `0.040%`.
    const { apiPayload, typedData } = createApproveBuilderFeePayload({
      builderAddress,
      maxFeeRate: `${toDecimal(expectMaxBuilderFee).div(1000).toFixed(3)}%`,
      chainId: String(chainId),
    })
    // There is no catch here, so a failure to sign rejects the whole call. A failure to send,
    // further down, doesn't.
    const { result } = await this.callEthereumProviderMethod(request, {
      method: 'eth_signTypedData_v4',
      params: [userAddress, stableStringify(typedData)],
    })
    const signature = parseSignatureToRSV(String(result))
    const sent = await orNothing(
      this.hyperliquidExchangeRequest({ ...apiPayload, signature }),
      EXCHANGE_TIMEOUT_MS,
    )
    // A check made while the user was signing may have cached the old fee again. After this, the
    // next one asks anew and can find the approval.
    this.clearUserApprovedMaxBuilderCache()
    // The status dates from before the signature, so `isApprovedDone` is false even after a
    // success. Without a reply in time it isn't known whether the approval stands, and the page is
    // given no builder for now.
    return sent ? status : { ...status, expectBuilderAddress: '', expectMaxBuilderFee: 0 }
  }
}
