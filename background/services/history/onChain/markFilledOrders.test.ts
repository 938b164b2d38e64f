/*
 * Checks when a transaction that somebody else sent counts as filling an order of the account.
 * Each case stores one signed order, or lets the server list it, and decodes a settlement sent by
 * the solver. A match clears isUnsigned and the label; otherwise the transfer stays unsigned and
 * keeps the label settle.
 */
import { expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { createTestBackground } from '@background/testing/createTestBackground'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { ESwapLimitOrderStatus, ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'

const networkId = 'evm--1'
const me = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266'
const solver = `0x${'5'.repeat(40)}`
const exchange = `0x${'9'.repeat(40)}`
const [coin, dollar, worthless] = ['a', 'b', 'c'].map((digit) => `0x${digit.repeat(40)}`)

const tokens = Object.fromEntries(
  [coin, dollar, worthless].map((address) => {
    // With 18 and 6 decimals, the order offers 1 coin for 2000 dollar tokens.
    const decimals = address === coin ? 18 : 6
    const info = {
      address,
      networkId,
      name: '',
      symbol: '',
      decimals,
      logoURI: '',
      isNative: false,
      riskLevel: 0,
    }
    return [address, { info, price: '1', price24h: 0 }]
  }),
)
const move = (token: string, from: string, to: string, amount: string) => ({
  key: token,
  token,
  from,
  to,
  amount,
})

type Fill = {
  to?: string
  token?: string
  paid?: string
  received?: string
  receiver?: string
  isSignedElsewhere?: boolean
}

// Half of the order, 0.5 for 1000, keeps the signed rate and passes. 1999999999 is a single unit
// short of it, and 2 for 4000 has the right rate but exceeds the 1 on offer.
it.each<[string, boolean, Fill]>([
  ['fills a signed order', true, {}],
  ['fills an order of another device', true, { isSignedElsewhere: true }],
  ['fills half of it', true, { paid: '500000000000000000', received: '1000000000' }],
  ['fills an order for somebody else', true, { receiver: solver }],
  ['brings nothing', false, { received: '' }],
  ['pays less than was signed', false, { received: '1999999999' }],
  ['takes more than was offered', false, { paid: '2000000000000000000', received: '4000000000' }],
  ['pays with another token', false, { token: worthless }],
  ['sends the coins elsewhere', false, { to: solver }],
])(
  'tells whether what others sent %s',
  async (
    _,
    isOrdered,
    {
      to = exchange,
      token = dollar,
      paid = '1000000000000000000',
      receiver = me,
      received = receiver === me ? '2000000000' : '',
      isSignedElsewhere = false,
    },
  ) => {
    // The default of received depends on receiver, which therefore has to be destructured before
    // it. When the proceeds go to the solver, the account itself sees nothing come in, and the
    // order still counts as filled.
    const { backgroundApi } = createTestBackground()
    // The payer is written in capitals while the transaction has small letters, so a match must
    // not depend on case.
    const order: SwapLimitOrder = {
      orderId: '0x1',
      status: ESwapLimitOrderStatus.OPEN,
      networkId,
      provider: 'one',
      payAddress: me.toUpperCase().replace('X', 'x'),
      receiveAddress: receiver,
      kind: ESwapQuoteKind.SELL,
      fromTokenInfo: createSwapToken({ networkId, contractAddress: coin }),
      toTokenInfo: createSwapToken({ networkId, contractAddress: dollar, decimals: 6 }),
      fromAmount: '1000000000000000000',
      toAmount: '2000000000',
      executedSellAmount: '0',
      executedBuyAmount: '0',
      partiallyFillable: true,
      createdAt: 1,
      expiredAt: 2,
      domain: { name: '', version: '', chainId: 1, verifyingContract: exchange },
    }
    const network = { networkId, name: '', symbol: '', shortcode: '', logoURI: '', supportLimit: true }
    vi.spyOn(backgroundApi.serviceSwap, 'getCacheSwapSupportNetworks').mockResolvedValue([network])
    // The order is in one place at a time: here for another device, or in signedOrders below. Each
    // source is thus tested without the other.
    answerServerCalls(backgroundApi, { fetchLimitOrders: () => (isSignedElsewhere ? [order] : []) })
    if (!isSignedElsewhere) {
      const owner = { indexedAccountId: 'one' }
      await backgroundApi.simpleDb.signedOrders.addOrder({ owner, isSwap: false, order })
    }
    // The solver is the sender, so nothing but the order can show that the account agreed to the
    // transfer.
    const found = await backgroundApi.serviceHistory.decodeOnChainHistoryTx({
      accountId: `watching--60--${me}`,
      accountAddress: me,
      networkId,
      tokens,
      nfts: {},
      tx: {
        networkId,
        tx: '0x1',
        key: `${networkId}_${me}_0x1`,
        status: EOnChainHistoryTxStatus.Success,
        type: '',
        label: 'settle',
        from: solver,
        to: exchange,
        sends: [move(coin, me, to, paid)],
        receives: received ? [move(token, exchange, me, received)] : [],
        nonce: 1,
        value: '0',
        gasFee: '0',
        gasFeeFiatValue: '0',
        riskLevel: 0,
      },
    })
    const transfer = found?.decodedTx.actions[0]?.assetTransfer
    // Both fields are compared, since a match has to change the two together.
    expect([transfer?.sends[0]?.isUnsigned, transfer?.label]).toEqual(
      isOrdered ? [undefined, undefined] : [true, 'settle'],
    )
  },
)
