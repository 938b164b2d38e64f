/*
 * Pins down what `readReply` makes of an answer's data for a given call. The first table holds
 * answers that must be refused as a whole, the second pairs raw answers with the cleaned result.
 * Both build their rows from the small readable samples at the top, with parts spoiled or added. A
 * sample therefore has to stay readable by itself, or a refusal would no longer show that the
 * spoiled part caused it.
 */
import { expect, it } from 'vitest'
import type { ServerCallName } from '@shared/endpoints/serverCalls'
import { UnreadableAnswerError } from '@shared/errors'
import { readReply } from './readReply'

const earned = { totalFiatValue: '12.5', earnings24h: '0', canClaim: false }
const network = { networkId: 'evm--1', index: 0, name: 'Ethereum', logoUrl: '' }
const config = { networkList: [network], recommendTokens: [], minLiquidity: 0, refreshInterval: 60 }
const entry = { txHash: '0x1', type: 'stake', timestamp: 1, networkId: 'evm--1' }
const text = { text: 'Hello' }
/**
 * One network with a null `feeMeta` refuses the whole list, even beside a good one, whereas
 * `fetchMarketNetworks` drops its bad rows and keeps the rest.
 */
const serverNetwork = { id: 'evm--7', feeMeta: {} }

/**
 * The null in `data` has to survive, although other calls treat null fields as missing.
 */
const nodeAnswer = { success: true, data: null }

/**
 * Has no price, because that is the expected result when the server sends `price: null`. A balance
 * that is no number, or has 10,000 digits, refuses the answer.
 */
const coin = { info: { address: '', symbol: 'ETH' }, balance: '1' }

/**
 * Kept apart from `token` because a token whose name and symbol can't be read is still listed,
 * with neither of them.
 */
const ofNetwork = { address: '0x1', networkId: 'evm--1', decimals: 18, isNative: false, riskLevel: 1 }
const token = { ...ofNetwork, $key: 'a', name: 'New', symbol: 'NEW', logoURI: '' }
/**
 * Entry b of the second table shows that a huge `fiatValue` is fine: 1.2e20 becomes
 * "120000000000000000000". Entry c is dropped, as its balance of 2 ** 60 came as a number beyond 2
 * ** 53, where digits may be lost; d is dropped for its null `balanceParsed`.
 */
const worth = { price: 1, price24h: 0, balance: '1', balanceParsed: '1', fiatValue: '1' }
/**
 * Also the expected result for a list whose only token claims 9,000,000 decimals: the token goes
 * and the answer stays.
 */
const noTokens = { data: [], map: {}, keys: '', fiatValue: '0' }
/**
 * A native token with unreadable decimals refuses the whole answer instead of being left out.
 */
const tokens = { ...noTokens, data: [token], map: { a: worth } }

/**
 * A name of 7 becomes "7", and an amount of 1e30 is written out as the exact value of that double,
 * hence the odd digits in the expected text. Unreadable metadata is dropped without losing the
 * NFT.
 */
const nft = { itemId: '1', collectionAddress: '0xc0', collectionType: 'ERC721' }

const contract = { networkId: 'evm--1', contractAddress: '0x2', latestApprovalTime: 1, highestRiskLevel: 1 }
/**
 * An approval with an unreadable `isInfiniteAmount` is left out, and `hasGaps` then tells that the
 * list is incomplete. An allowance of 2 ** 255 is kept in full digits. An unreadable entry in
 * `tokenMap` goes without setting `hasGaps`.
 */
const approval = { tokenAddress: '0x1', allowance: '5', isInfiniteAmount: false }

const synced = { key: 'a', dataType: 'wallet', data: '', isDeleted: false, pwdHash: '' }

/**
 * Has no picture fields: the result must fill both with empty texts, whether they came as null or
 * undefined.
 */
const swapToken = {
  networkId: 'evm--1',
  contractAddress: '0x1',
  symbol: 'NEW',
  name: 'New',
  decimals: 18,
  isNative: false,
}

/**
 * Null `holders` and `liquidity` have to vanish rather than turn into 0, while a null `logoUrl`
 * becomes an empty text.
 */
const marketToken = {
  networkId: 'evm--1',
  address: '0x1',
  isNative: false,
  name: 'New',
  symbol: 'NEW',
  decimals: 18,
  lastUpdated: 1,
}

/**
 * Read as a number, "07" would become 7 and lose its zero, so the text has to come through
 * untouched.
 */
const versioned = { referrerConfig: { configVersion: '07' } }

/**
 * Tried on every call of the first table, so a call that accepts one of these, as
 * `fetchMarketTokenDetail` accepts null, can't be listed there. An empty list is absent because
 * `fetchSwapNetworks` takes it as an answer.
 */
const nonsense = [undefined, null, '', 'many', 0, true, [null], [{}], { data: {} }]

// A row is a call's name followed by the bad answers peculiar to it.
it.each<[ServerCallName, ...unknown[]]>([
  ['fetchEarnOverview', {}, { ...earned, totalFiatValue: null }, { ...earned, earnings24h: {} }],
  ['fetchEarnAvailableAssets', {}, { assets: {} }, { assets: null }, { assets: [{}, null] }],
  ['fetchEarnHistory', { list: {} }, { list: [{ ...entry, timestamp: 'many' }], alerts: [] }],
  ['fetchSwapNetworks', {}, { networks: [] }],
  [
    'fetchTokenDetails',
    {},
    [{ ...coin, balance: 'many' }],
    [{ ...coin, balance: {} }],
    [{ ...coin, balance: '9'.repeat(10_000) }],
    [coin, { info: { isNative: true }, balance: {} }],
  ],
  ['fetchSwapProviders', {}, { swap: [] }, { swap: {}, bridge: {} }],
  ['fetchMarketBasicConfig', {}, { ...config, networkList: {} }, { ...config, minLiquidity: 'many' }],
  ['fetchMarketTokenList', {}, { list: [], total: null }, { list: null, total: 0 }],
  ['fetchNotifications', {}, { data: {}, next: '' }],
  ['fetchInviteSummary', {}, { inviteUrl: '' }],
  ['fetchDiscoveryHomePage', {}],
  // "Nobody may move your tokens" has to be known.
  ['fetchTokenApprovals', {}, { contractApprovals: null, tokenMap: {} }],
  [
    'fetchTokenList',
    { tokens: {}, smallBalanceTokens: {}, riskTokens: {} },
    { tokens: { ...tokens, data: [null] }, smallBalanceTokens: noTokens, riskTokens: noTokens },
    {
      tokens: { ...tokens, data: [token, { ...token, isNative: true, decimals: {} }] },
      smallBalanceTokens: noTokens,
      riskTokens: noTokens,
    },
  ],
  // A wallet that is missing there was deleted elsewhere.
  ['downloadVudadSync', {}, { serverData: [synced, {}] }],
  ['fetchNetworks', [serverNetwork, { ...serverNetwork, feeMeta: null }]],
  // A number that lost its last digits on the way.
  ['fetchSwapAllowance', {}, { isApproved: true, allowance: 2 ** 60 }],
])('%s takes no nonsense for an answer', (name, ...answers) => {
  for (const answer of [...nonsense, ...answers]) {
    // The error class matters: a TypeError from a careless read would fail the test. The JSON text
    // shows which answer of the row got through.
    expect(() => readReply(name, answer), JSON.stringify(answer)).toThrow(UnreadableAnswerError)
  }
})

// A row is a title, a call, the raw answer and the expected result. `toEqual` treats a field that
// is undefined like one that is missing, so these rows don't tell the two apart.
it.each<[string, ServerCallName, unknown, unknown]>([
  ['an empty list', 'fetchSwapNetworks', [], []],
  ['nothing, where that is an answer', 'fetchMarketTokenDetail', null, null],
  ['numbers and their texts', 'fetchEarnApyHistory', [{ time: '17', apy: 4.5 }], [{ time: 17, apy: '4.5' }]],
  ['fields that are null as missing', 'fetchEarnHistory', { list: [], next: null }, { list: [] }],
  ['coins without a price', 'fetchTokenDetails', [{ ...coin, price: null }], [coin]],
  [
    'tokens without a picture',
    'fetchSwapTokenDetail',
    [{ ...swapToken, logoURI: null, networkLogoURI: undefined }],
    [{ ...swapToken, logoURI: '', networkLogoURI: '' }],
  ],
  [
    'a token whose holders nobody counts',
    'fetchMarketTokenDetail',
    { ...marketToken, logoUrl: null, liquidity: null, holders: null },
    { ...marketToken, logoUrl: '' },
  ],
  ['the danger of an unlisted site', 'checkHost', { level: 'high', dapp: null }, { level: 'high' }],
  ['what a node said, as it is', 'proxyWallet', { data: [nodeAnswer] }, { data: [nodeAnswer] }],
  ['what newer servers add', 'fetchEarnOverview', { ...earned, more: {} }, { ...earned, more: {} }],
  ['a text that could be a number', 'fetchPerpConfig', versioned, versioned],
  ['one of several forms', 'verifyEarnSignature', { toast: { text } }, { toast: { text } }],
  [
    'the readable rows of a choice',
    'fetchMarketNetworks',
    [null, network, { ...network, name: {} }],
    [network],
  ],
  [
    'an NFT whose maker wrote anything',
    'fetchNftList',
    {
      data: [
        { ...nft, collectionName: 7, amount: 1e30, metadata: { name: {}, image: [1], attributes: [[1]] } },
        { ...nft, metadata: 'none' },
      ],
      next: '',
    },
    {
      data: [
        {
          ...nft,
          collectionName: '7',
          amount: '1000000000000000019884624838656',
          metadata: { attributes: [[1]] },
        },
        nft,
      ],
      next: '',
    },
  ],
  [
    'coins beside a worthless token of a huge value, and beside one that is none',
    'fetchTokenList',
    {
      tokens: {
        ...tokens,
        data: [token, { ...token, name: null, symbol: {} }],
        map: {
          a: worth,
          b: { ...worth, price: 1.2e20, fiatValue: 1.2e20 },
          c: { ...worth, balance: 2 ** 60 },
          d: { ...worth, balanceParsed: null },
        },
        fiatValue: 1.2e20,
      },
      smallBalanceTokens: noTokens,
      riskTokens: { ...noTokens, data: [{ ...token, decimals: 9_000_000 }] },
    },
    {
      tokens: {
        ...tokens,
        data: [token, { ...ofNetwork, $key: 'a', logoURI: '' }],
        map: { a: worth, b: { ...worth, price: 1.2e20, fiatValue: '120000000000000000000' } },
        fiatValue: '120000000000000000000',
      },
      smallBalanceTokens: noTokens,
      riskTokens: noTokens,
    },
  ],
  [
    'leave to take more than a number can say, and says what it leaves out',
    'fetchTokenApprovals',
    {
      contractApprovals: [
        {
          ...contract,
          approvals: [
            { ...approval, isInfiniteAmount: {} },
            { ...approval, allowance: 2 ** 255 },
          ],
        },
      ],
      tokenMap: { a: {} },
    },
    {
      contractApprovals: [{ ...contract, approvals: [{ ...approval, allowance: (2n ** 255n).toString() }] }],
      tokenMap: {},
      hasGaps: true,
    },
  ],
  [
    'approvals beside a contract that is none',
    'fetchTokenApprovals',
    { contractApprovals: [{ ...contract, approvals: [approval] }, {}], tokenMap: { a: {} } },
    { contractApprovals: [{ ...contract, approvals: [approval] }], tokenMap: {}, hasGaps: true },
  ],
  [
    'approvals without gaps',
    'fetchTokenApprovals',
    { contractApprovals: [{ ...contract, approvals: [approval] }], tokenMap: { a: {} } },
    { contractApprovals: [{ ...contract, approvals: [approval] }], tokenMap: {} },
  ],
  ['pairs', 'fetchMarketCoinChart', [[1, '2']], [[1, 2]]],
])('reads %s', (_name, call, answer, expected) => expect(readReply(call, answer)).toEqual(expected))
