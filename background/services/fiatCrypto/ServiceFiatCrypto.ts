import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { normalizeAddress } from '../account/queries/normalizeAddress'
import { unhideToken } from '../token/unhideToken'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { FiatOffer, FiatOrder, FiatOrderRequest } from '@shared/types/fiatCrypto'

/** Buys and sells coins for money, which a provider does on pages of its own. */
export class ServiceFiatCrypto extends ServiceBase {
  /** What is on offer on a network, or on all of them. */
  @backgroundMethod()
  async getTokensList({ networkId }: { networkId: string }): Promise<FiatOffer> {
    const params = networkHelpers.isAllNetwork({ networkId }) ? {} : { networkId }
    const offer = await this.backgroundApi.callServer('fetchFiatOffer', params)
    defaultLogger.fiatCrypto.request.getTokensList({ params, result: offer.tokens })
    return offer
  }

  /** A new order, or how an earlier one stands. */
  @backgroundMethod()
  async openOrder({
    accountId,
    ...order
  }: Omit<FiatOrderRequest, 'accountAddress'> & { accountId: string }): Promise<FiatOrder> {
    const { backgroundApi } = this
    const { callServer, serviceAccount, serviceValidator } = backgroundApi
    const { type, networkId, tokenAddress: address } = order
    const accountAddress = await serviceAccount.getAccountAddressForApi({ accountId, networkId })
    const opened = await callServer('openFiatOrder', { ...order, accountAddress }, { accountId })
    const { deposit, ...purchase } = opened
    if (type === 'buy') {
      void unhideToken({ backgroundApi, accountId, networkId, address })
      // Whoever buys pays money. With coins to send, the page would be a thief's.
      return purchase
    }
    if (!deposit) return opened
    const recipient = { networkId, address: deposit.address }
    if ((await serviceValidator.validateAddress(recipient)) !== 'invalid') return opened
    // Some providers still name Bitcoin Cash addresses in their old form, which the send form refuses.
    return { ...opened, deposit: { ...deposit, address: await normalizeAddress(recipient) } }
  }
}
