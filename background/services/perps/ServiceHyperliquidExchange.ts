/*
 * Turns what the user wants on the perpetuals exchange into signed requests, through two clients
 * held side by side. Approvals use one that `setup` must have prepared for the active account.
 * Orders, cancels, leverage and margin use one that signs with an agent's key and is built on
 * demand if missing or made for another account. The order methods check the account, build their
 * orders and meet in `placeOrderRaw`, which checks again, adds the builder and sends. Withdrawals
 * use neither client and fetch the account's wallet themselves. `dispose` drops both clients and
 * stops older trading clients from signing.
 */
import type {
  ApproveAgentSuccessResponse,
  ApproveBuilderFeeSuccessResponse,
  CancelSuccessResponse,
  ExchangeClient,
  OrderParameters,
  OrderSuccessResponse,
  SetReferrerParameters,
  SetReferrerSuccessResponse,
  UpdateIsolatedMarginParameters,
  UpdateLeverageParameters,
} from '@nktkas/hyperliquid'
import type { HyperLiquidAgentCredential } from '@secret/index'
import {
  DEFAULT_SLIPPAGE,
  DISABLE_PERPS_WALLET_BIND,
  PERPS_EMPTY_ADDRESS,
  PERPS_EVM_CHAIN_ID_HEX,
  PERPS_NETWORK_ID,
  USDC_TOKEN_INFO,
} from '@shared/constants/perps'
import { KelvraLocalError } from '@shared/errors'
import { isInvalidPerpsAgent } from '@shared/perps/failures'
import { parseSignatureToRSV } from '@shared/perps/parseSignatureToRSV'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { refuseForgotten } from '../send/signing/refuseForgotten'
import { unhideToken } from '../token/unhideToken'
import { buildCloseOrder, buildOpenOrders, buildTriggerOrders } from './buildOrders'
import type { CloseRequest, OpenRequest, PerpsOrder } from './buildOrders'
import {
  checkAccountCanTrade,
  createAccountChangedError,
  createNotEnabledError,
} from './checkAccountCanTrade'
import type { PerpsRight } from './checkAccountCanTrade'
import { convertHyperLiquidResponse } from './convertHyperLiquidResponse'
import { createPerpsExchangeClient } from './createPerpsClients'
import type { KelvraPerpsWallet } from './createPerpsWallets'
import { hyperLiquidApiClients } from './hyperLiquidApiClients'
import { checkIsClosed, checkIsFilled, createStatusesError, readStatuses } from './judgeStatuses'
import { logExchangeCall, logOrders } from './logExchangeCall'
import { nameFailure } from './nameFailure'
import { sendOrders } from './sendOrders'
import { toHex } from './toHex'
import { withdrawFromExchange } from './withdrawFromExchange'

/** Another active account has the action refused: orders go out for the account that the user saw, or not at all. */
type Seen = { accountAddress: string }

/**
 * Has no `builder`, because `placeOrderRaw` decides on that itself from what the account has
 * approved.
 */
type RawOrder = Pick<OrderParameters, 'grouping'> & { orders: PerpsOrder[] }
/**
 * Only `accountAddress` and `right` influence whether the order goes out; a missing `right` means
 * 'all'. The other fields are passed to the log.
 */
type OrderMeta = Seen & { action?: string; originalParams?: unknown; extra?: object; right?: PerpsRight }

/** Signs what the user wants of the perpetuals exchange, and sends it there once. Failures: `readPerpsFailure`. */
export class ServiceHyperliquidExchange extends ServiceBase {
  /** Asks the user for each signature. */
  private approving: (Seen & { wallet: KelvraPerpsWallet; client: ExchangeClient }) | undefined
  /** Signs by itself. */
  private trading: (Seen & { client: Promise<ExchangeClient> }) | undefined
  /** Another one since the app was locked. */
  private lifetime = {}

  /** With an account id for approvals, with an agent for trading. Neither replaces the other. */
  async setup({
    userAddress,
    userAccountId,
    agentCredential,
  }: {
    userAddress: string
    /**
     * Wins over `agentCredential`: with both given, only the approving client is set up.
     */
    userAccountId?: string
    agentCredential?: HyperLiquidAgentCredential
  }): Promise<void> {
    await nameFailure('Failed to setup exchange client', async () => {
      if (!userAddress) {
        throw new KelvraLocalError('ServiceHyperliquidExchange.setup Error: User address is required')
      }
      // Addresses are later compared with `===`, so letter case matters: '0xAB' is kept as '0xab'.
      const accountAddress = userAddress.toLowerCase()
      if (userAccountId) {
        const { serviceHyperliquidWallet } = this.backgroundApi
        const wallet = await serviceHyperliquidWallet.getKelvraWallet({ userAccountId })
        // Assigned only when both wallet and client exist, so a failure on the way leaves the
        // previous approving client in place.
        this.approving = { accountAddress, wallet, client: await createPerpsExchangeClient({ wallet }) }
        return
      }
      if (!agentCredential) throw new KelvraLocalError('Nobody is named who signs')
      // The promise is stored before it is awaited, so an order for the same account that arrives
      // meanwhile waits for this client instead of building a second one.
      this.trading = { accountAddress, client: this.createTradingClient(async () => agentCredential) }
      await this.trading.client
    })
  }

  /** No key is left in memory. */
  async dispose(): Promise<void> {
    // A new object is enough: trading clients remember the one they were created under, and
    // compare it before each signature.
    this.lifetime = {}
    // Approvals are refused from here on until `setup` runs again with an account id. Trading
    // needs no such call, since its client is rebuilt at the next order.
    this.approving = undefined
    this.trading = undefined
  }

  // Approvals

  async setReferrerCode(request: SetReferrerParameters): Promise<SetReferrerSuccessResponse> {
    const { client } = await this.getApproving()
    return logExchangeCall({
      action: 'setReferrer',
      request,
      call: () => convertHyperLiquidResponse(() => client.setReferrer(request)),
    })
  }

  async approveBuilderFee({
    builder,
    maxFeeRate,
  }: {
    builder: string
    /** Such as "0.04%". */
    maxFeeRate: string
  }): Promise<ApproveBuilderFeeSuccessResponse> {
    const { client } = await this.getApproving()
    // One trailing percent sign is cut off before one is added, so "0.04%" and "0.04" both become
    // "0.04%".
    const request = { builder: toHex(builder), maxFeeRate: `${maxFeeRate.replace(/%$/, '')}%` as const }
    return nameFailure('Failed to approve builder fee', () =>
      logExchangeCall({
        action: 'approveBuilderFee',
        request,
        call: () => convertHyperLiquidResponse(() => client.approveBuilderFee(request)),
      }),
    )
  }

  async approveAgent({
    agent,
    agentName,
    authorize,
  }: {
    agent: string
    agentName?: string
    /**
     * Isn't sent to the exchange. It chooses the operation named in the log and whether the
     * approval is reported afterwards; what gets approved depends on `agent` and `agentName`
     * alone.
     */
    authorize: boolean
  }): Promise<ApproveAgentSuccessResponse> {
    // A missing name and an empty one both become null, so the signed message has one form for "no
    // name".
    const requestPayload = { agentAddress: toHex(agent), agentName: agentName || null }
    const reply = await this.changeAgent({
      action: 'approveAgent',
      requestPayload,
      request: { agent, agentName, authorize },
      operation: authorize ? 'authorize' : 'revoke',
    })
    // Must come after `changeAgent`, which produces the signature that is reported. It isn't
    // awaited and its failure is dropped, because the exchange has accepted the agent by then,
    // whether or not the report arrives.
    if (!DISABLE_PERPS_WALLET_BIND && authorize) void this.reportAgent().catch(() => undefined)
    return reply
  }

  async removeAgent({ agentName }: { agentName?: string }): Promise<ApproveAgentSuccessResponse> {
    // Removal is an approval as well: `PERPS_EMPTY_ADDRESS` takes the agent's place under the
    // given name. Unlike `approveAgent`, nothing is reported.
    return this.changeAgent({
      action: 'removeAgent',
      requestPayload: { agentAddress: PERPS_EMPTY_ADDRESS, agentName: agentName || null },
      request: { agent: PERPS_EMPTY_ADDRESS, agentName, authorize: true },
      operation: 'remove',
    })
  }

  /** What the account signed last, given out once. */
  async extractAgentSignature() {
    // Reading clears the signature, so the first reader gets it. When `approveAgent` reports,
    // `reportAgent` has already taken it by the time that method returns, and a later caller finds
    // null.
    const signed = this.approving?.wallet.getTempSignatureAndClear()
    if (!signed?.signatureHex || !signed.signerAddress) return null
    const { hyperliquidChain, agentAddress, agentName, nonce } = signed.value
    // These two go along, but aren't signed.
    const unsigned = { type: 'approveAgent', signatureChainId: toHex(PERPS_EVM_CHAIN_ID_HEX) }
    return {
      action: { ...unsigned, hyperliquidChain, agentAddress, agentName, nonce },
      signature: parseSignatureToRSV(signed.signatureHex),
      nonce: Number(nonce),
      signerAddress: signed.signerAddress,
    }
  }

  // Orders

  @backgroundMethod()
  async placeOrderRaw(
    { orders, grouping }: RawOrder,
    { accountAddress: seen, action, originalParams, extra, right = 'all' }: OrderMeta,
  ): Promise<OrderSuccessResponse> {
    // Taken before the first await, so that time spent on the checks and on fetching clients
    // counts in `refuseForgotten` too.
    const begunAt = Date.now()
    // Checked again although the calling methods have done so: the active account can change while
    // slippage and asset data are read. The address returned here also chooses the client.
    const gate = await checkAccountCanTrade({ right, accountAddress: seen })
    const { accountAddress } = gate
    // Without an approved fee the order still goes out, just without a builder.
    const builder = gate.isBuilderFeeApproved ? await this.readBuilder() : undefined
    // Spreading undefined adds nothing, so without a builder the key is absent from the request;
    // the log gets an explicit null instead.
    const request = { orders, grouping, ...(builder && { builder }) }
    const info = await hyperLiquidApiClients.getInfoClient()
    const client = await this.getExchangeClientForTrading({ accountAddress })
    // The phone may have slept meanwhile, and the price be one of hours ago.
    await refuseForgotten({ backgroundApi: this.backgroundApi, begunAt })
    // Covers the sending only. A refusal by the checks above leaves caches and trading client as
    // they are.
    try {
      return await logOrders({
        action,
        request: { orders, grouping, builder: builder ?? null },
        extra: { ...extra, originalParams },
        // `checkIsFilled` runs inside the call, so what it throws passes through `logOrders` and
        // reaches the catch below just like a failed send.
        call: async () =>
          checkIsFilled(orders, await sendOrders({ client, info, accountAddress, ...request })),
      })
    } catch (error) {
      // The next check asks the exchange whether the key and the fee still hold.
      this.backgroundApi.serviceHyperliquid.fetchExtraAgentsWithCache.clear()
      this.backgroundApi.serviceHyperliquid.getUserApprovedMaxBuilderFeeWithCache.clear()
      // An agent that the exchange no longer accepts would fail again with the next order.
      // Dropping the client makes that order look up the agent anew.
      if (isInvalidPerpsAgent(error)) this.trading = undefined
      // The order isn't tried again here; the caller gets the error unchanged.
      throw error
    }
  }

  @backgroundMethod()
  async placeOrder({
    accountAddress,
    ...order
  }: Seen & {
    assetId: number
    isBuy: boolean
    /**
     * Needed for market orders too, as the worst price the user accepts.
     */
    limitPx: string
    sz: string
    reduceOnly?: boolean
    orderType: { limit: { tif: 'Gtc' | 'Ioc' } } | { market: object }
  }): Promise<OrderSuccessResponse> {
    const { assetId, isBuy, limitPx, sz, reduceOnly = false, orderType } = order
    // Reducing a position asks for the same lesser right as `ordersClose` and `setPositionTpsl`;
    // an order that may enlarge it asks for 'all'.
    const right: PerpsRight = reduceOnly ? 'key' : 'all'
    // Stands outside `nameFailure`, so a refusal at this point reaches the caller as it was
    // thrown.
    await checkAccountCanTrade({ right, accountAddress })
    return nameFailure('Failed to place order', async () => {
      const isMarket = 'market' in orderType
      // `Number` gives 0 for '' and '0' and NaN for text, and all of these are refused; '0.5'
      // passes.
      if (isMarket && !Number(limitPx)) {
        throw new KelvraLocalError('Market orders require current market price - not implemented yet')
      }
      // A market order is sent as a limit order at `limitPx` that fills at once or is cancelled,
      // so no remainder stays in the book.
      const limit = isMarket ? { tif: 'Ioc' as const } : orderType.limit
      const orders = [{ a: assetId, b: isBuy, p: limitPx || '0', s: sz, r: reduceOnly, t: { limit } }]
      const meta = {
        action: 'placeOrder',
        accountAddress,
        right,
        originalParams: order,
        extra: { reduceOnly },
      }
      return this.placeOrderRaw({ orders, grouping: 'na' }, meta)
    })
  }

  /** With `tpTriggerPx` and `slTriggerPx`, what closes it again goes along. */
  @backgroundMethod()
  async orderOpen({ accountAddress, ...order }: Seen & OpenRequest): Promise<OrderSuccessResponse> {
    await checkAccountCanTrade({ right: 'all', accountAddress })
    return nameFailure('Failed to place market order open', async () => {
      // The result of `readSlippage` is spread last and so overrides the request: a missing
      // slippage or one of 0 arrives as `DEFAULT_SLIPPAGE`.
      const orders = buildOpenOrders({ ...order, ...(await this.readSlippage(order)) })
      const extra = {
        hasTp: Boolean(order.tpTriggerPx),
        hasSl: Boolean(order.slTriggerPx),
        isMarket: order.type === 'market',
      }
      // An entry with a take-profit makes two orders, which 'normalTpsl' ties together; an entry
      // alone goes as 'na'.
      const grouping = orders.length > 1 ? 'normalTpsl' : 'na'
      const meta = { action: 'orderOpen', accountAddress, originalParams: order, extra }
      return this.placeOrderRaw({ orders, grouping }, meta)
    })
  }

  @backgroundMethod()
  async ordersClose(closings: CloseRequest[], { accountAddress }: Seen): Promise<OrderSuccessResponse> {
    await checkAccountCanTrade({ right: 'key', accountAddress })
    // `Promise.all` keeps the sequence, so each order stands at the index of its closing. One
    // unknown asset rejects the whole batch before anything is sent.
    const orders = await Promise.all(
      closings.map(async (closing) => buildCloseOrder({ ...closing, ...(await this.readSlippage(closing)) })),
    )
    const extra = { orderCount: orders.length }
    const meta = {
      action: 'ordersClose',
      accountAddress,
      right: 'key',
      originalParams: closings,
      extra,
    } as const
    // `checkIsClosed` judges the reply against the closings after `placeOrderRaw` has returned, so
    // its error gets the name given here but clears no caches and no client.
    return nameFailure('Failed to place close order', async () =>
      checkIsClosed(closings, await this.placeOrderRaw({ orders, grouping: 'na' }, meta)),
    )
  }

  @backgroundMethod()
  async setPositionTpsl({
    accountAddress,
    ...order
  }: Seen & {
    assetId: number
    positionSize: string
    /** The position's side. */
    isBuy: boolean
    tpTriggerPx?: string
    slTriggerPx?: string
    slippage?: number
  }): Promise<OrderSuccessResponse> {
    await checkAccountCanTrade({ right: 'key', accountAddress })
    return nameFailure('Failed to set position TP/SL', async () => {
      const { positionSize: size, tpTriggerPx, slTriggerPx } = order
      // One price is enough, and an empty string counts as none.
      if (!tpTriggerPx && !slTriggerPx) {
        throw new KelvraLocalError('At least one TP or SL price must be provided')
      }
      const orders = buildTriggerOrders({ ...order, size, ...(await this.readSlippage(order)) })
      const extra = { hasTp: Boolean(tpTriggerPx), hasSl: Boolean(slTriggerPx) }
      const meta = {
        action: 'setPositionTpsl',
        accountAddress,
        right: 'key',
        originalParams: order,
        extra,
      } as const
      // Ties the triggers to the position itself, whereas `orderOpen` ties them to the entry sent
      // along with them.
      return this.placeOrderRaw({ orders, grouping: 'positionTpsl' }, meta)
    })
  }

  @backgroundMethod()
  async cancelOrder(
    orders: { assetId: number; oid: number }[],
    { accountAddress }: Seen,
  ): Promise<CancelSuccessResponse> {
    // No age check follows as in `placeOrderRaw`: a cancel carries no price that could be out of
    // date.
    const client = await this.getTradingClient({ right: 'key', accountAddress })
    // For example, `{ assetId: 3, oid: 77 }` becomes `{ a: 3, o: 77 }`.
    const request = { cancels: orders.map(({ assetId, oid }) => ({ a: assetId, o: oid })) }
    return logExchangeCall({
      action: 'cancelOrder',
      request,
      extra: { originalParams: orders, cancelCount: orders.length },
      call: () =>
        convertHyperLiquidResponse(async () => {
          try {
            return await client.cancel(request)
          } catch (error) {
            // If the error carries statuses of the single cancels, a new error is made from them;
            // otherwise the original goes on. Both still pass through
            // `convertHyperLiquidResponse`.
            const statuses = readStatuses(error)
            throw statuses ? await createStatusesError(statuses) : error
          }
        }),
    })
  }

  // Leverage, margin and withdrawals

  @backgroundMethod()
  async updateLeverage(request: UpdateLeverageParameters, { accountAddress }: Seen): Promise<void> {
    // Asks for 'all', while changing the margin of an isolated position below asks only for 'key'.
    const client = await this.getTradingClient({ right: 'all', accountAddress })
    await logExchangeCall({
      action: 'updateLeverage',
      request,
      response: { success: true },
      call: () => convertHyperLiquidResponse(() => client.updateLeverage(request)),
    })
  }

  @backgroundMethod()
  async updateIsolatedMargin(
    request: UpdateIsolatedMarginParameters,
    { accountAddress }: Seen,
  ): Promise<void> {
    const client = await this.getTradingClient({ right: 'key', accountAddress })
    await logExchangeCall({
      action: 'updateIsolatedMargin',
      request,
      call: () => convertHyperLiquidResponse(() => client.updateIsolatedMargin(request)),
    })
  }

  /** Always asks the account's own signer. */
  @backgroundMethod()
  async withdraw(request: { userAccountId: string; amount: string; destination: string }): Promise<void> {
    await checkAccountCanTrade({ right: 'account' })
    const { backgroundApi } = this
    const { userAccountId, amount, destination } = request
    // Fetched for the given account id rather than taken from `approving`, so a withdrawal needs
    // no earlier `setup`.
    const wallet = await backgroundApi.serviceHyperliquidWallet.getKelvraWallet({ userAccountId })
    await logExchangeCall({
      action: 'withdraw',
      request,
      response: { success: true },
      call: () => withdrawFromExchange({ wallet, amount, destination }),
    })
    const { address } = USDC_TOKEN_INFO
    // Reached only if the withdrawal didn't throw. The caller doesn't wait for it.
    void unhideToken({ backgroundApi, accountId: userAccountId, networkId: PERPS_NETWORK_ID, address })
  }

  // Who signs, and on which terms

  private async getApproving() {
    const { accountAddress } = await checkAccountCanTrade({ right: 'account' })
    // Also true when nothing was set up, since undefined differs from the address. This client
    // isn't rebuilt on demand: after a change of account, `setup` has to run first.
    if (this.approving?.accountAddress !== accountAddress) {
      throw createAccountChangedError()
    }
    return this.approving
  }

  /** An order that still waits for its turn when the app is locked isn't signed any more. */
  private async createTradingClient(
    findAgent: () => Promise<HyperLiquidAgentCredential | undefined>,
  ): Promise<ExchangeClient> {
    // Remembered before the first await, so a lock that happens while the agent is still being
    // looked up also counts.
    const { lifetime } = this
    const agentCredential = await findAgent()
    if (!agentCredential) throw createNotEnabledError()
    const { wallet } = await this.backgroundApi.serviceHyperliquidWallet.getProxyWallet({ agentCredential })
    return createPerpsExchangeClient({
      wallet: {
        getAddress: () => wallet.getAddress(),
        signTypedData: async (domain, types, value) => {
          // Compared by identity at each signature, not once at creation. Two empty objects are
          // never equal, so after one `dispose` this client refuses for good.
          if (lifetime !== this.lifetime) throw createNotEnabledError()
          return wallet.signTypedData(domain, types, value)
        },
      },
    })
  }

  private async getTradingClient(gate: Seen & { right: PerpsRight }): Promise<ExchangeClient> {
    return this.getExchangeClientForTrading(await checkAccountCanTrade(gate))
  }

  private async getExchangeClientForTrading({ accountAddress }: Seen): Promise<ExchangeClient> {
    if (this.trading?.accountAddress !== accountAddress) {
      const { serviceHyperliquid } = this.backgroundApi
      const findAgent = () => serviceHyperliquid.getTradingAgent({ userAddress: accountAddress })
      // Stored without an await in between, so two orders arriving together share one promise and
      // the agent is looked up once.
      this.trading = { accountAddress, client: this.createTradingClient(findAgent) }
    }
    // Keeps hold of the entry being awaited, because `this.trading` can be replaced or dropped
    // meanwhile.
    const { trading } = this
    try {
      return await trading.client
    } catch (error) {
      // A rejected promise left here would fail later orders for this account too. The comparison
      // spares a newer client that another call has stored in the meantime.
      if (this.trading === trading) this.trading = undefined
      throw error
    }
  }

  private async readBuilder(): Promise<OrderParameters['builder']> {
    const { hyperliquidBuilderAddress, hyperliquidMaxBuilderFee: f } =
      await this.backgroundApi.simpleDb.perp.getPerpData()
    // A fee of 0 needs no approval, and without one the exchange takes no builder.
    if (!hyperliquidBuilderAddress || !f) return undefined
    return { b: toHex(hyperliquidBuilderAddress.toLowerCase()), f }
  }

  private async readSlippage({ assetId, slippage }: { assetId: number; slippage?: number }) {
    const { tradingUniverse } = await this.backgroundApi.simpleDb.perp.getPerpData()
    // The stored list comes first; the exchange is asked only if there is none.
    const universe = tradingUniverse ?? (await (await hyperLiquidApiClients.getInfoClient()).meta()).universe
    // The asset id is the position in this list, so the list must keep the exchange's sequence and
    // must not be filtered or sorted.
    const asset = universe[assetId]
    if (!asset) throw new KelvraLocalError(`Unknown asset: ${assetId}`)
    // 0 counts as not given: undefined and 0 yield `DEFAULT_SLIPPAGE`, while 0.02 stays 0.02.
    return { slippage: slippage || DEFAULT_SLIPPAGE, szDecimals: asset.szDecimals }
  }

  private async changeAgent({
    action,
    request,
    requestPayload,
    operation,
  }: {
    action: 'approveAgent' | 'removeAgent'
    /**
     * Goes to the log only; `requestPayload` is what gets signed and sent.
     */
    request: object
    requestPayload: { agentAddress: `0x${string}`; agentName: string | null }
    operation: string
  }): Promise<ApproveAgentSuccessResponse> {
    const { client } = await this.getApproving()
    // If this throws, the trading client below is kept, as the agents on the exchange are taken to
    // be unchanged.
    const reply = await logExchangeCall({
      action,
      request,
      extra: { requestPayload, operation },
      call: () => convertHyperLiquidResponse(() => client.approveAgent(requestPayload)),
    })
    // It may have been the one that signs.
    this.trading = undefined
    return reply
  }

  /** Tells our server which account an agent was approved for. */
  private async reportAgent(): Promise<void> {
    const signed = await this.extractAgentSignature()
    if (!signed) return
    const { serviceHyperliquid } = this.backgroundApi
    // Both calls start at once, so a failure of one doesn't keep the other from being made.
    await Promise.all([
      serviceHyperliquid.reportAgentApprovalToBackend(signed),
      serviceHyperliquid.notifyHyperliquidAccountBind(signed),
    ])
  }
}
