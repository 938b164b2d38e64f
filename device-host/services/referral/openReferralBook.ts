import { randomInt } from 'node:crypto'
import BigNumber from 'bignumber.js'
import type { PayoutAddress } from '@shared/types/referral'
import type { Home } from '../Service'
import { findLevel } from './settings'

export type CodeRecord = {
  code: string
  /** Empty once the member is gone: friends keep what they have. */
  userId: string
  note: string
  createdAt: number
  /** The keys of those that are bound to it, the first one first. */
  wallets: string[]
}

/** How many rewards there are, and how many of them are in a payout, the oldest first. */
type Ledger = { rewards: number; paid: number }

export type MemberRecord = Ledger & {
  userId: string
  codes: string[]
  payoutAddress?: PayoutAddress
}

/** One that was bound. */
type WalletRecord = Ledger & PayoutAddress & { code: string; createdAt: number }

/** Of a wallet, named by its key. */
type AccountRecord = {
  wallet: string
  since: number
  /** A deposit may name a stranger's account: this counts for interest alone, and until the account itself signs. */
  isUnsigned?: boolean
}

export type Reward = {
  time: number
  /** The friend's. */
  account: string
  code: string
  /** What was paid or earned, in dollars. */
  base: string
  /** The share of it, in percent. */
  rate: number
  /** In dollars: that share. */
  amount: string
  /** Of the trade, in dollars. */
  volume?: string
  /** Whose interest it was. Missing for trades. */
  product?: { networkId: string; provider: string; symbol: string; vault?: string }
}

type Payout = PayoutAddress & {
  number: number
  /** Whose it is, as rewards name it. */
  owner: string
  time: number
  amount: string
  txId: string
  bytes: string
}

const letters = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'
const createCode = () => Array.from({ length: 6 }, () => letters[randomInt(letters.length)]).join('')

const pad = (number: number) => String(number).padStart(12, '0')

export const ownerOf = {
  member: (userId: string) => `member ${userId}`,
  wallet: (key: string) => `wallet ${key}`,
}

/** An account has the same address on all networks of a kind. */
export const keyOf = ({ networkId, address }: PayoutAddress): string =>
  `${networkId.split('--')[0]} ${networkId.startsWith('evm--') ? address.toLowerCase() : address}`

const openStores = async ({ openStore }: Pick<Home, 'openStore'>) => ({
  codes: await openStore<CodeRecord>('referralCodes'),
  /** By user id. */
  members: await openStore<MemberRecord>('referralMembers'),
  /** By key. */
  wallets: await openStore<WalletRecord>('referralWallets'),
  /** By key. */
  accounts: await openStore<AccountRecord>('referralAccounts'),
  /** By owner and number. */
  rewards: await openStore<Reward>('referralRewards'),
  /** By number. */
  payouts: await openStore<Payout>('referralPayouts'),
  /** How far everything has been looked at. */
  marks: await openStore<string>('referralMarks'),
  /** What the perpetuals exchange keeps. */
  perps: await openStore<string>('perps'),
})

type ReferralStores = Awaited<ReturnType<typeof openStores>>

const createPages = (stores: ReferralStores) => {
  const { codes, members, wallets, accounts, rewards, payouts } = stores

  const getMember = (userId: string): MemberRecord =>
    members.get(userId) ?? { userId, codes: [], rewards: 0, paid: 0 }

  const addCode = (userId: string, note = ''): CodeRecord => {
    const member = getMember(userId)
    let code = createCode()
    while (codes.doesExist(code)) code = createCode()
    const record = { code, userId, note, createdAt: Date.now(), wallets: [] }
    codes.putSync(code, record)
    members.putSync(userId, { ...member, codes: [...member.codes, code] })
    return record
  }

  const listCodes = (userId: string): CodeRecord[] =>
    getMember(userId).codes.flatMap((code) => codes.get(code) ?? [])

  const countWallets = (userId: string) =>
    listCodes(userId).reduce((sum, { wallets: bound }) => sum + bound.length, 0)

  const findWallet = (account: PayoutAddress, { isUnsigned = false } = {}) => {
    const link = accounts.get(keyOf(account))
    const wallet = link && (isUnsigned || !link.isUnsigned) ? wallets.get(link.wallet) : undefined
    return link && wallet && { key: link.wallet, wallet, since: Math.max(link.since, wallet.createdAt) }
  }

  const listRewards = (owner: string, from = 0): Reward[] =>
    Array.from(rewards.getRange({ start: `${owner} ${pad(from)}`, end: `${owner} ~` }), ({ value }) => value)

  const addReward = (ledger: Ledger, owner: string, reward: Reward): number => {
    const { product } = reward
    // Interest comes in a little at a time: what isn't paid out yet grows.
    for (let place = ledger.rewards - 1; product && place >= ledger.paid; place -= 1) {
      const key = `${owner} ${pad(place)}`
      const known = rewards.get(key)
      const isSame =
        known?.account === reward.account &&
        known.rate === reward.rate &&
        JSON.stringify(known.product) === JSON.stringify(product)
      if (!known || !isSame) continue
      const add = (name: 'amount' | 'base') => new BigNumber(known[name]).plus(reward[name]).toFixed()
      rewards.putSync(key, { ...known, amount: add('amount'), base: add('base') })
      return ledger.rewards
    }
    rewards.putSync(`${owner} ${pad(ledger.rewards)}`, reward)
    return ledger.rewards + 1
  }

  return {
    ...stores,
    getMember,
    addCode,
    listCodes,
    countWallets,
    findWallet,
    listRewards,

    /** Gives both their shares of what an account has paid or earned. Nothing for one that wasn't bound by then. */
    share: (
      account: PayoutAddress,
      { base, ...gain }: Pick<Reward, 'time' | 'volume' | 'product'> & { base: BigNumber },
    ): void => {
      const found = findWallet(account, { isUnsigned: gain.product !== undefined })
      const code = found && codes.get(found.wallet.code)
      if (!code || gain.time < found.since || base.lte(0)) return
      const { key, wallet } = found
      const { rebate, discount } = findLevel(countWallets(code.userId))
      const createReward = (rate: number): Reward => ({
        ...gain,
        account: account.address,
        code: code.code,
        base: base.toFixed(),
        rate,
        amount: base.times(rate).div(100).toFixed(),
      })
      const owner = ownerOf.wallet(key)
      wallets.putSync(key, { ...wallet, rewards: addReward(wallet, owner, createReward(discount)) })
      if (!code.userId) return
      const member = getMember(code.userId)
      const count = addReward(member, ownerOf.member(code.userId), createReward(rebate))
      members.putSync(code.userId, { ...member, rewards: count })
    },

    listPayouts: (from = 0): Payout[] =>
      Array.from(payouts.getRange({ start: pad(from) }), ({ value }) => value),
    addPayout: (payout: Payout) => void payouts.putSync(pad(payout.number), payout),
    countPayouts: (): number => {
      const [last] = payouts.getKeys({ reverse: true, limit: 1 })
      return last === undefined ? 0 : Number(last) + 1
    },
  }
}

export type ReferralPages = ReturnType<typeof createPages>

/**
 * Codes, who is bound to them, and what that has brought. Each change is read, made and written in one synchronous
 * step, so that nothing is counted or paid twice.
 */
const createReferralBook = (home: Pick<Home, 'openStore'>) => {
  let opening: Promise<ReferralPages> | undefined
  const open = () => (opening ??= openStores(home).then(createPages))
  return {
    read: open,
    change: async <Result>(step: (pages: ReferralPages) => Result): Promise<Result> => {
      const pages = await open()
      return pages.codes.transactionSync(() => step(pages))
    },
  }
}

export type ReferralBook = ReturnType<typeof createReferralBook>

const books = new WeakMap<Home['openStore'], ReferralBook>()

/** The same for all services of a host. */
export const openReferralBook = ({ openStore }: Pick<Home, 'openStore'>): ReferralBook => {
  const book = books.get(openStore) ?? createReferralBook({ openStore })
  books.set(openStore, book)
  return book
}
