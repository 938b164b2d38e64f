/*
 * Checks which titles a user gets to see for incoming payments. Each case builds one successful
 * transaction out of the given receives, passes it through `findReceipts` as the history of an
 * account that knows nothing yet, and compares the titles that `describeReceipt` makes of the
 * receipts.
 */
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { expect, it } from 'vitest'
import { describeReceipt } from './describeReceipt'
import { findReceipts } from './findReceipts'

const place = { networkId: 'evm--1', accountId: 'a', accountName: 'Account 1' }

const describePayment = (assets: { symbol: string; amount: string; token?: string }[]) => {
  const receives = assets.map(({ amount, token = '' }, key) => ({
    key: String(key),
    token,
    from: '',
    to: '',
    amount,
  }))
  const { networkId } = place
  const about = { networkId, address: '', name: '', decimals: 0, isNative: false, logoURI: '', riskLevel: 0 }
  // The index becomes the string key here, as in `receives`, so each amount shares a key with its
  // symbol: the second asset is '1' in both.
  const tokens = Object.fromEntries(
    assets.map(({ symbol }, key) => [key, { price: '', price24h: 0, info: { ...about, symbol } }]),
  )
  const tx = {
    networkId,
    tx: '0x1',
    key: '',
    status: EOnChainHistoryTxStatus.Success,
    type: '',
    label: '',
    from: '',
    to: '',
    sends: [],
    receives,
    nonce: 0,
    value: '0',
    gasFee: '0',
    gasFeeFiatValue: '0',
    riskLevel: 0,
  }
  const receipts = findReceipts({
    account: { ...place, address: '', known: [] },
    history: { data: [tx], tokens, nfts: {}, hasMore: false },
  })
  const settings = { pushEnabled: true, accountActivityPushEnabled: true }
  const client = { instanceId: '', info: {}, settings, accounts: [], receipts, blocked: [] }
  return receipts.map((receipt) => describeReceipt({ receipt, client, networkName: '' }).title)
}

it('tells of no payment of nothing, and names what strangers send in a few words', () => {
  const coin = { symbol: 'ETH', amount: '2' }
  expect(describePayment([{ ...coin, amount: '0' }])).toEqual([])
  expect(describePayment([{ symbol: 'Free\n coins', amount: '0' }, coin])).toEqual(['+2 ETH'])
  // Thousands are grouped and the fraction of so large an amount is dropped: 98765432.19 reads
  // 98,765,432.
  expect(describePayment([{ ...coin, amount: '98765432.19' }])).toEqual(['+98,765,432 ETH'])
  const token = '0x5FC8d32690cc91D4c39d9d3abcBD16989F875707'
  expect(describePayment([{ ...coin, token }])).toEqual(['+2 ETH (0x5FC8…5707)'])
  // U+202E reverses the text after it and U+3164 looks like a blank; neither may reach the title.
  expect(describePayment([{ ...coin, symbol: '\u202eHTE\u3164', token }])).toEqual(['+2 HTE (0x5FC8…5707)'])
  const long = { symbol: `Go to\n${'evil.example '.repeat(1000)}`, amount: '1' }
  // The name is cut after 20 characters, and of five receives three are named before the last
  // ellipsis.
  expect(describePayment([long, coin, coin, coin, coin])).toEqual([
    '+1 Go to evil.example e…, +2 ETH, +2 ETH, …',
  ])
})
