/*
 * Builds the texts the previous version's screens and history would have left in storage, using
 * the Ethereum accounts from sampleRecords. V4StateDb and V4SimpleDbEntityHistory can read them
 * back.
 */
import type { V4Contact, V4HistoryTx, V4Settings } from '../openFormats'
import { phraseAccounts } from './sampleRecords'

const contacts: V4Contact[] = [
  { name: 'Old friend', address: '0x4fb070eF70961D204961c69B954B99808b9694BC', networkId: 'evm--1' },
]

/**
 * The RPC map is outside V4Settings, so readV4Settings leaves it out. It covers a network from
 * sampleNetworks and one that isn't there.
 */
const settings: V4Settings & { customNetworkRpcMap: Record<string, string[]> } = {
  theme: 'dark',
  locale: 'system',
  currency: 'eur',
  appLockMinutes: 60,
  isBiologyAuthOn: true,
  customNetworkRpcMap: {
    'evm--1': ['https://first.example/rpc', 'https://second.example/rpc'],
    'evm--4242': ['https://third.example/rpc'],
  },
}

const token = '0x5FbDB2315678afecb367f032d93F642f64180aa3'
/**
 * The first account is the Bitcoin one and is skipped.
 */
const [, savings, pocket] = phraseAccounts

/**
 * The second bookmark has no icon, and the same token is written in two letter cases, so exact
 * comparison would take it for two tokens.
 */
const slices = {
  settings,
  contacts: { items: contacts },
  discover: {
    bookmarks: [
      { url: 'https://example.org/', title: 'Example', icon: '' },
      { url: 'https://example.net/swap' },
    ],
  },
  cloudBackup: {},
  tokens: {
    accountTokens: {
      'evm--31999': {
        [savings.id]: [{ address: token, name: 'Old token', symbol: 'OLDT', decimals: 18 }],
        [pocket.id]: [{ address: token.toLowerCase(), name: 'Old token', symbol: 'OLDT', decimals: 18 }],
      },
    },
  },
}

/** Each slice is a text of its own within the text. */
export const sampleState = JSON.stringify(
  Object.fromEntries(Object.entries(slices).map(([name, slice]) => [name, JSON.stringify(slice)])),
)

/**
 * Without a tokenAddress this is a payment in the native coin.
 */
const payment: V4HistoryTx = {
  networkId: 'evm--1',
  txid: `0x${'ab'.repeat(32)}`,
  status: 'confirmed',
  direction: 'out',
  from: savings.address,
  to: pocket.address,
  amount: '1.5',
  symbol: 'ETH',
  fee: '0.00042',
  nonce: 3,
  createdAt: Date.UTC(2023, 5, 1),
}

/**
 * Unlike the state, this is encoded just once, with lists keyed by account id.
 */
export const sampleHistory = JSON.stringify({ txs: { [savings.id]: [payment] } })
