/*
 * Times a market order through the wallet's exchange service against a similar order through the
 * bare client, both signed with one key. It first replaces the request sender, then stores the
 * market, the active account and its agent key, and only then compares. The outcome goes into the
 * page title as JSON.
 */
import { ExchangeClient } from '@nktkas/hyperliquid'
import { Wallet } from 'ethers'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { exchangeTransport } from '@background/services/perps/createPerpsClients'
import { perpsActiveAccountAtom, perpsActiveAccountStatusInfoAtom } from '@background/states/atoms'
import { platform } from '@platform/index'
import { compare } from '../background/compare'

const filled = { filled: { totalSz: '0.1', avgPx: '2500', oid: 1 } }
const answer = { status: 'ok', response: { type: 'order', data: { statuses: [filled] } } }
const body = new TextEncoder().encode(JSON.stringify(answer))
// The answer is encoded once, beforehand, so that a request costs no more here than a resolved
// promise.
platform.requests.send = async ({ url }) => ({ url, status: 200, headers: {}, body })

/**
 * Keys are random at each run. This one signs as the agent; the account it acts for is just an
 * address.
 */
const key = new Wallet(Wallet.createRandom().privateKey)
const accountAddress = Wallet.createRandom().address.toLowerCase()
const account = { indexedAccountId: null, accountId: 'own', accountAddress, deriveType: 'default' }
const { serviceHyperliquidExchange, simpleDb } = new BackgroundApi()
await simpleDb.perp.setPerpData((data) => ({
  ...data,
  tradingUniverse: [{ assetId: 0, name: 'ETH', szDecimals: 4, maxLeverage: 25, marginTableId: 25 }],
}))
await perpsActiveAccountAtom.set(account)
await perpsActiveAccountStatusInfoAtom.set({
  accountAddress,
  details: {
    activatedOk: true,
    agentOk: true,
    builderFeeOk: true,
    referralCodeOk: true,
    internalRebateBoundOk: true,
  },
})
await serviceHyperliquidExchange.setup({
  userAddress: accountAddress,
  agentCredential: {
    userAddress: accountAddress,
    agentName: '',
    privateKey: key.privateKey,
    agentAddress: key.address,
    validUntil: Infinity,
  },
})

const client = new ExchangeClient({ transport: exchangeTransport, wallet: key })
const limit = { tif: 'Ioc' as const }
const order = await compare({
  ours: () =>
    serviceHyperliquidExchange.orderOpen({
      accountAddress,
      assetId: 0,
      isBuy: true,
      type: 'market',
      price: '2500',
      size: '0.1',
    }),
  // Asset 0 is the ETH stored above. The market order is spelled out as a limit order that fills
  // at once or lapses, at 8% above the other side's price: 2500 × 1.08 = 2700.
  bare: () => client.order({ orders: [{ a: 0, b: true, p: '2700', s: '0.1', r: false, t: { limit } }] }),
  rounds: 31,
})
document.title = JSON.stringify(order)
