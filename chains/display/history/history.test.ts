/*
 * Pins down how history entries are corrected, filtered, grouped, sorted, searched and described,
 * by running the real helpers on small made-up records. The two tables at the top feed a signed
 * transaction and a server receipt to takeMovedAmounts and compare the amounts that come out. The
 * later tests build entries with createHistoryTx and override just the fields that matter to them,
 * so some expectations, such as a nonce of 7, rest on the defaults of those builders.
 */
import { describe, expect, it } from 'vitest'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { TX_RISKY_LEVEL_SPAM } from '@shared/constants/history'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { TokenDetail } from '@shared/types/serverToken'
import {
  createApproval,
  createFunctionCall,
  createHistoryTx,
  createTransfer,
  createTransferInfo,
} from '../../testing/testRecords'
import { checkIsLowValueReceiveTx } from './checkIsLowValueReceiveTx'
import { convertToSectionGroups } from './convertToSectionGroups'
import { filterHistoryTxs } from './filterHistoryTxs'
import { getFilteredHistoryBySearchKey } from './getFilteredHistoryBySearchKey'
import { getHistoryTxDetailInfo } from './getHistoryTxDetailInfo'
import { getOnChainHistoryTxAssetInfo } from './getOnChainHistoryTxAssetInfo'
import { getOnChainHistoryTxStatus } from './getOnChainHistoryTxStatus'
import { isAccountCompatibleWithTx } from './isAccountCompatibleWithTx'
import { sortHistoryTxsByTime } from './sortHistoryTxsByTime'
import { takeMovedAmounts } from './takeMovedAmounts'

const receive = (fields: Partial<DecodedTxTransferInfo>) =>
  createTransfer({ receives: [createTransferInfo(fields)] })
/**
 * Falls under the limit of 0.01 with the builder's own amount, which the cases below need to be 1.
 */
const dust = receive({ price: '0.005' })

// The token has 6 decimals, so 4000000 and 6000000 add up to 10. The signed amount stays where the
// receipt can't be split: with two payments of one token, or with change. A refused payment turns
// into a function call, which has no transfer and so reads as undefined.
it.each([
  { token: 'passes all on', logged: ['4000000', '6000000'], shown: ['10'] },
  { token: 'takes less than it is told', logged: ['9500000'], shown: ['9.5'] },
  { token: 'refuses without failing', logged: [], shown: [undefined] },
  { token: 'fails', logged: [], status: EOnChainHistoryTxStatus.Failed, shown: ['10'] },
  { token: 'is paid to two', signed: ['4', '6'], logged: ['4000000', '6000000'], shown: ['4', '6'] },
  { token: 'comes with change', logged: ['30000000'], change: ['20000000'], shown: ['10'] },
])('shows what a token moved that $token', ({ signed = ['10'], logged, change = [], status, shown }) => {
  const actions = signed.map((amount) =>
    createTransfer({ sends: [createTransferInfo({ tokenIdOnNetwork: '0xToken', amount })] }),
  )
  // The entry spells the token 0xToken and the receipt 0xtoken, so each row also depends on the
  // comparison ignoring case.
  const { decodedTx } = createHistoryTx({ actions })
  const token = '0xtoken'
  const info = { address: token, networkId: 'evm--1', name: '', symbol: '', decimals: 6, logoURI: '' }
  const list = (amounts: string[]) =>
    amounts.map((amount) => ({ key: 'k', token, from: '0xa', to: '0xb', amount }))
  const { Success } = EOnChainHistoryTxStatus
  const details = {
    data: { tx: '0x1', status: status ?? Success, sends: list(logged), receives: list(change) },
    tokens: { k: { info: { ...info, isNative: false, riskLevel: 0 }, price: '0', price24h: 0 } },
  }
  const moved = takeMovedAmounts({ decodedTx, details }).actions
  expect(moved.map(({ assetTransfer }) => assetTransfer?.sends[0]?.amount)).toEqual(shown)
})

// Amounts are written as a number and a name, where 'coin' is the native one. Coins that come back
// are shown apart from those sent, but a token that comes back is taken for change and left out.
// Off the EVM nothing is added, so the bitcoin row keeps its signed 3 and doesn't show the 1
// returned.
it.each([
  { call: 'sells a token for coins', sent: ['5 usd'], received: ['2 coin'], shown: '-5 usd +2 coin' },
  { call: 'buys a token', signed: '1 coin', sent: ['1 coin'], received: ['5 usd'], shown: '-1 coin +5 usd' },
  {
    call: 'gets coins back',
    signed: '3 coin',
    sent: ['3 coin'],
    received: ['1 coin'],
    shown: '-3 coin +1 coin',
  },
  {
    call: 'is a payment with change',
    signed: '3 usd',
    sent: ['5 usd'],
    received: ['2 usd'],
    shown: '-3 usd',
  },
  { call: 'moves nothing, or what can’t be counted', sent: ['0 usd'], received: ['5 odd'], shown: '' },
  {
    call: 'spends bitcoins',
    networkId: 'btc--0',
    signed: '3 coin',
    sent: [],
    received: ['1 coin'],
    shown: '-3 coin',
  },
])('shows what a contract moved that $call', ({ signed, sent, received, shown, networkId = 'evm--1' }) => {
  // The native coin has an empty token address, here as in the receipt.
  const read = (text: string) => {
    const [amount = '', name = ''] = text.split(' ')
    return { amount, token: name === 'coin' ? '' : name }
  }
  // Both addresses differ from those of the action, so one that leaked from the receipt into the
  // result could be noticed. They also differ from each other, since a move from an address to
  // itself is skipped.
  const list = (texts: string[]) =>
    texts.map((text) => ({ ...read(text), key: read(text).token, from: '0xlookalike', to: '0xother' }))
  const info = { networkId, name: '', symbol: '', decimals: 0, logoURI: '', riskLevel: 0 }
  const describeToken = (address: string) => ({
    info: { ...info, address, isNative: address === '' },
    price: '0',
    price24h: 0,
  })
  // 'odd' is missing from the table on purpose: without decimals its amount can't be counted. The
  // known tokens have 0 decimals, so '5' in the receipt is 5 on screen.
  const details = {
    data: {
      tx: '0x1',
      label: 'Contract Interaction',
      status: EOnChainHistoryTxStatus.Success,
      sends: list(sent),
      receives: list(received),
    },
    tokens: { '': describeToken(''), usd: describeToken('usd') },
  }
  const { amount, token } = read(signed ?? '')
  const payment = createTransferInfo({ amount, tokenIdOnNetwork: token, isNative: token === '' })
  // Without a signed amount the entry is a plain contract call, and the payment built above goes
  // unused.
  const action = signed ? createTransfer({ sends: [payment] }) : createFunctionCall('0xB')
  const { decodedTx } = createHistoryTx({ networkId, actions: [action] })
  // The first pass puts the receipt's label on whatever it adds to. On a later pass that label
  // marks the sends as told before, which keeps them when the receipt no longer lists them.
  const once = takeMovedAmounts({ decodedTx, details })
  // A node that has forgotten the balances tells less.
  const tokenMoves = details.data.receives.filter(({ token: moved }) => moved !== '')
  // Loses the coins received but still has the token moves, so coins found by the first pass must
  // survive the second.
  const told = { ...details, data: { ...details.data, receives: tokenMoves } }
  const untold = { ...details, data: { ...details.data, sends: [], receives: [] } }
  // Each later receipt is applied to the corrected entry, not to the signed one. The empty receipt
  // is tried on contract calls alone, because a payment that got no label would lose its token
  // send there.
  const later = [told, ...(signed ? [] : [untold])].map((known) =>
    takeMovedAmounts({ decodedTx: once, details: known }),
  )
  for (const { actions } of [once, ...later]) {
    const { sends = [], receives = [] } = actions[0]?.assetTransfer ?? {}
    // Writes a transfer back in the notation of the table, with a sign in front, so a whole result
    // compares as one string.
    const write = (sign: string) => (transfer: DecodedTxTransferInfo) =>
      `${sign}${transfer.amount} ${transfer.tokenIdOnNetwork || 'coin'}`
    expect([...sends.map(write('-')), ...receives.map(write('+'))].join(' ')).toBe(shown)
    // Whoever got the sends must also be whoever the receipts came from: at most one counterparty,
    // or none if nothing moved.
    expect(new Set([...sends.map(({ to }) => to), ...receives.map(({ from }) => from)]).size).toBeLessThan(2)
  }
})

describe('filters', () => {
  const sent = [createTransferInfo()]
  // Only an explicit false makes a transfer somebody else's; one that leaves isOwn out counts as
  // the account's.
  const foreign = [createTransferInfo({ isOwn: false })]
  // True means the entry may be hidden. The limit itself is not low, and one unpriced token among
  // several is enough to keep the entry. Somebody else's send doesn't count, but the account's own
  // does.
  const cases: [string, DecodedTxAction[], boolean][] = [
    ['next to nothing', [dust], true],
    ['just enough', [receive({ price: '0.01' })], false],
    ['without a price', [receive({})], false],
    [
      'with a token that has no price',
      [createTransfer({ receives: ['0.005', '0'].map((price) => createTransferInfo({ price })) })],
      false,
    ],
    ['not to the account', [receive({ price: '0.005', isOwn: false })], false],
    ['with a send', [createTransfer({ ...dust.assetTransfer, sends: sent })], false],
    ["with somebody else's send", [createTransfer({ ...dust.assetTransfer, sends: foreign })], true],
    ['one action of two', [dust, createFunctionCall()], false],
    ['no transfer', [createFunctionCall()], false],
  ]
  it.each(cases)('low value: %s', (_, actions, expected) => {
    expect(checkIsLowValueReceiveTx({ tx: createHistoryTx({ actions }) })).toBe(expected)
  })

  it('compares in the target currency', () => {
    // With eur as source, 0.0099 times 1 is held against 0.9 times 0.01, which is 0.009, so the
    // entry stays. With usd on both sides the limit is 0.01 and the entry goes.
    const tx = createHistoryTx({ actions: [receive({ price: '0.0099' })] })
    const currencyMap = {
      eur: { id: 'eur', unit: '€', value: '0.9' },
      usd: { id: 'usd', unit: '$', value: '1' },
    }
    const filter = (sourceCurrency: string) =>
      filterHistoryTxs({ txs: [tx], filterLowValue: true, sourceCurrency, currencyMap })
    expect(filter('eur')).toEqual([tx])
    expect(filter('usd')).toEqual([])
    // A kept entry knows the currency of its prices, whatever the user has chosen since.
    tx.decodedTx.currency = 'eur'
    // The same call hid the entry a moment ago; the currency now on the entry overrides the usd
    // passed in.
    expect(filter('usd')).toEqual([tx])
  })

  it('leaves out only what it is asked to', () => {
    const scam = createHistoryTx({ riskyLevel: TX_RISKY_LEVEL_SPAM + 1 })
    // Exactly at the spam level is still shown; scam starts one above it.
    const risky = createHistoryTx({ riskyLevel: TX_RISKY_LEVEL_SPAM })
    const cheap = createHistoryTx({ actions: [dust] })
    const txs = [scam, risky, cheap]
    // Checks identity, not just equal content: with no filter on, the list isn't copied.
    expect(filterHistoryTxs({ txs })).toBe(txs)
    expect(filterHistoryTxs({ txs, filterScam: true })).toEqual([risky, cheap])
    expect(filterHistoryTxs({ txs, filterLowValue: true })).toEqual([scam, risky])
  })
})

it('groups by day, with the pending entries first', () => {
  // A day lasts 10 here: 24 and 20 fall on day 2, and 19 on day 1.
  const formatDate = (time: number) => `day ${Math.floor(time / 10)}`
  // Its time would put it on day 1, and it stands between two entries of day 2. It must neither
  // get a dated section nor split theirs.
  const pending = createHistoryTx({ status: EDecodedTxStatus.Pending, updatedAt: 15 })
  const [late, early, before] = [
    createHistoryTx({ updatedAt: 24 }),
    createHistoryTx({ updatedAt: 0, createdAt: 20 }),
    createHistoryTx({ createdAt: 19 }),
  ]
  const dated = [
    { title: 'day 2', data: [late, early] },
    { title: 'day 1', data: [before] },
  ]
  expect(convertToSectionGroups({ items: [late, pending, early, before], formatDate })).toEqual([
    { titleKey: 'global_pending', data: [pending] },
    ...dated,
  ])
  expect(convertToSectionGroups({ items: [late, early, before], formatDate })).toEqual(dated)
  expect(convertToSectionGroups({ items: [], formatDate })).toEqual([])
})

it('sorts the list itself, newest first', () => {
  const [old, same, alsoSame] = [
    createHistoryTx({ createdAt: 1 }),
    createHistoryTx({ updatedAt: 2, createdAt: 9 }),
    createHistoryTx({ createdAt: 2 }),
  ]
  const txs: AccountHistoryTx[] = [createHistoryTx(), old, same, alsoSame]
  // Has to be picked out before the sort, which moves the entries within this very array.
  const [timeless] = txs
  expect(sortHistoryTxsByTime({ txs })).toBe(txs)
  // The two entries at time 2 keep the order they were given in, and the one without a time ends
  // up last.
  expect(txs).toEqual([same, alsoSame, old, timeless])
})

it('takes a time that lies ahead for none, so that nothing stays on top for ever', () => {
  const now = Date.now()
  // A clock that is a little slow leaves the order.
  const times = [1e14, now + 90_000, now + 60_000, 5]
  const [far, next, near, old] = times.map((updatedAt) => createHistoryTx({ updatedAt }))
  // The far entry sorts below even the one at time 5, and then lands in the section without a
  // date.
  const items = sortHistoryTxsByTime({ txs: [old, far, near, next] })
  expect(items).toEqual([next, near, old, far])
  const formatDate = (time: number) => (time === 5 ? 'old' : 'today')
  expect(convertToSectionGroups({ items, formatDate })).toEqual([
    { title: 'today', data: [next, near] },
    { title: 'old', data: [old] },
    { titleKey: 'history_no_date', data: [far] },
  ])
  // The server's 1e11 seconds are 1e14 milliseconds, just as far ahead as the entry's own time, so
  // neither source gives a date.
  expect(getHistoryTxDetailInfo({ historyTx: far, txDetails: { timestamp: 1e11 } }).date).toBe('-')
})

describe('search', () => {
  const transfer = createHistoryTx({
    txid: '0xFirst',
    actions: [receive({ from: '0xDEAD', symbol: 'Pepper' })],
  })
  const approval = createHistoryTx({ txid: '0xSecond', actions: [createApproval('1')] })
  const call = createHistoryTx({ txid: '0xThird', actions: [createFunctionCall('0xBEEF')] })
  const history = [transfer, approval, call]

  // Ids and symbols must match whole, addresses in part. ' F ' passes the length check with its
  // blanks and then finds the f of 0xBEEF, but not the one in the id 0xFirst.
  it.each([
    ['a short key', 'p', history],
    ['blanks', '   ', history],
    ['a whole id', '0xFIRST', [transfer]],
    ['a part of an id', '0xfir', []],
    ['a whole symbol', ' pepper ', [transfer]],
    ['a part of a symbol', 'pe', []],
    ['the symbol of an approval', 'usdx', [approval]],
    ['a part of an address', 'ead', [transfer]],
    ['a called contract', 'beef', [call]],
    ['one letter between blanks', ' F ', [call]],
  ])('by %s', (_, searchKey, found) => {
    expect(getFilteredHistoryBySearchKey({ history, searchKey })).toEqual(found)
  })
})

it('takes details from the server first, then from the entry', () => {
  // One character over the preview length, the shortest data that gets cut.
  const historyTx = createHistoryTx({ encodedTx: { data: 'a'.repeat(501) }, totalFeeInNative: '0.1' })
  expect(getHistoryTxDetailInfo({ historyTx })).toMatchObject({
    date: '-',
    nonce: 7,
    data: `${'a'.repeat(500)}...`,
    gasFee: '0.1',
  })

  // Zeros and an empty string are answers too, and must not give way to the entry's 7, its data or
  // its fee of 0.1.
  const txDetails = { timestamp: 1_700_000_000, nonce: 0, slicedData: '', block: 12, gasFee: '0' }
  const details = getHistoryTxDetailInfo({ historyTx, txDetails })
  expect(details).toMatchObject({ nonce: 0, data: '', blockHeight: 12, gasFee: '0' })
  // The timestamp lies in mid-November, so no time zone moves it into another year.
  expect(details.date).toContain('2023')
})

it('finds the asset of a history item', () => {
  const createToken = (name: string, isNative: boolean): TokenDetail => ({
    info: {
      address: '',
      networkId: 'evm--1',
      name,
      symbol: name,
      decimals: 18,
      logoURI: '',
      isNative,
      riskLevel: 0,
    },
    price: '2',
    price24h: 0,
  })
  // The native coin is filed under 'native', not under its empty address, so it is found by the
  // last fallback.
  const tokens = { native: createToken('Ether', true), '0xToken': createToken('Token', false) }
  const nfts = {
    nft: { collectionAddress: '0xNft', collectionName: 'Cats', collectionType: 'ERC-721', itemId: '1' },
  }
  const find = (key: string, tokenAddress: string) =>
    getOnChainHistoryTxAssetInfo({ key, tokenAddress, tokens, nfts })

  expect(find('unknown', '')).toMatchObject({ name: 'Ether', isNative: true, price: '2', decimals: 18 })
  expect(find('unknown', '0xToken')).toMatchObject({ name: 'Token', isNative: false })
  // The key names an NFT and the address a token: the NFT wins. Its name comes from the
  // collection, and with neither metadata nor a collection symbol the symbol stays empty.
  expect(find('nft', '0xToken')).toMatchObject({ name: 'Cats', symbol: '', isNFT: true, decimals: 0 })
  // An asset in neither table gives blanks and a price of '0'; it doesn't throw.
  expect(find('unknown', '0xOther')).toMatchObject({ name: '', address: '', price: '0', decimals: 0 })
})

it('counts an unknown status as pending', () => {
  const { Failed, Confirmed, Pending } = EDecodedTxStatus
  // Only '0' and '1' settle an entry; an unlisted code, an empty one and a missing one all leave
  // it pending.
  expect(['0', '1', '2', '', undefined].map(getOnChainHistoryTxStatus)).toEqual([
    Failed,
    Confirmed,
    Pending,
    Pending,
    Pending,
  ])
})

// The entry is on btc--0 in every row. A missing key equals an empty one, but a key on just one
// side is a mismatch, and the same key on another network doesn't help.
it.each([
  ['btc--0', 'xpub', 'xpub', true],
  ['btc--0', 'xpub', undefined, false],
  ['btc--0', undefined, 'xpub', false],
  ['btc--0', undefined, '', true],
  ['ltc--0', 'xpub', 'xpub', false],
])(
  'matches an account on %s with xpub %s to an entry with %s: %s',
  (networkId, accountXpub, xpub, expected) => {
    const tx = createHistoryTx({ networkId: 'btc--0', xpub })
    expect(isAccountCompatibleWithTx({ account: { networkId, accountXpub }, tx })).toBe(expected)
  },
)
