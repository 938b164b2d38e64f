/*
 * Runs the wallet's background in the page and times four kinds of work, each with little and with
 * much data. Wallets, swaps and signatures pile up in stores that all steps share, so the order
 * counts: a small measurement has to be taken before the data it is compared with goes in. The
 * results go into the page's title as JSON in one piece at the end, which is what the waiting
 * script looks for.
 */
import { BackgroundApi } from '@background/api/BackgroundApi'
import { EIndexedDBBucketNames } from '@background/dbs/local/records/EIndexedDBBucketNames'
import { createSwapHistoryItem } from '@background/testing/createSwapHistoryItem'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EPasswordMode } from '@shared/enums/password'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { addWallets } from './addWallets'
import { createSpending } from './spendCoins'

const { btc, eth } = presetNetworksMap
const { id: networkId } = eth
const backgroundApi = new BackgroundApi()
const { localDb, serviceAccountProfile, servicePassword, serviceSwap, simpleDb } = backgroundApi
// No server answers here, and without its list each call would ask for it anew.
await simpleDb.serverNetwork.upsertServerNetworks({ networkInfos: [btc, eth] })
const password = await encodeSensitiveTextAsync({ text: 'a password' })
await servicePassword.setPassword(password, EPasswordMode.PASSWORD)
await servicePassword.verifyPassword({ password })

/** The median in milliseconds, without the first round, which warms compiler and caches. */
async function measure(run: () => Promise<unknown>): Promise<number> {
  const times: number[] = []
  for (let round = 0; round < 8; round += 1) {
    const start = performance.now()
    await run()
    // Round 0 is dropped, which leaves seven times, and index 3 is the middle of them.
    if (round > 0) times.push(performance.now() - start)
  }
  return times.toSorted((a, b) => a - b)[3] ?? Number.NaN
}

const checkRecipient = () =>
  measure(() => serviceAccountProfile.findLookAlike({ networkId, address: `0x${'ab'.repeat(20)}` }))

/** A payment ends, after one swap for each of these transactions. */
async function endPayment({ accountKey, txs }: { accountKey: string; txs: AccountHistoryTx[] }) {
  const swaps = txs.map(({ decodedTx: { accountId, txid: txId } }) => ({
    ...createSwapHistoryItem({ account: { accountId, networkId }, txId }),
    status: ESwapTxHistoryStatus.SUCCESS,
  }))
  // Stored before the clock starts, so only the reopening is timed and not the writing of the
  // swaps.
  await simpleDb.swapHistory.setRawData(swaps)
  return measure(() => serviceSwap.reopenSwaps(accountKey))
}

/** As a start does. */
const openDatabase = () => measure(() => localDb.takeOver())

async function addSignatures() {
  const message = {
    networkId,
    title: '',
    address: '0x',
    contentType: 'text' as const,
    message: 'x'.repeat(5000),
  }
  // 5,000 messages of 5,000 characters make 25 million characters, enough to show whether opening
  // the database reads them.
  const records = Array.from({ length: 5000 }, (_, at) => ({ ...message, id: `${at}`, createdAt: at }))
  const add = { name: 'SignedMessage', records } as const
  // One transaction takes all records.
  await localDb.withTransaction(EIndexedDBBucketNames.archive, (tx) => localDb.txAddRecords({ ...add, tx }))
}

const few = await addWallets({ backgroundApi, networkId, walletCount: 1, accountCount: 2 })
/**
 * Two accounts with 50 payments each give 100 swaps here. Both values must be taken before the
 * next line adds the many wallets.
 */
const [smallCheckMs, smallEndMs] = [await checkRecipient(), await endPayment(few)]
const many = await addWallets({ backgroundApi, networkId, walletCount: 10, accountCount: 40 })
/**
 * 10 wallets of 40 accounts with 50 payments each make 20,000 transactions, and every tenth leaves
 * 2,000 swaps.
 */
const everyTenth = many.txs.filter((_, at) => at % 10 === 0)
/**
 * Taken after the many wallets are in but before the signatures, so the wallets weigh on both
 * openings alike.
 */
const smallOpenMs = await openDatabase()
await addSignatures()

// The awaits run from top to bottom, never side by side, so no measurement slows another. Both
// spendings use 101 coins, and only the size of the payout that they come from differs: 3,000
// outputs or 101.
document.title = JSON.stringify({
  checkRecipientWith400Accounts: { ms: await checkRecipient(), smallMs: smallCheckMs },
  endPaymentWith2000Swaps: { ms: await endPayment({ ...many, txs: everyTenth }), smallMs: smallEndMs },
  openDatabaseWith5000Signatures: { ms: await openDatabase(), smallMs: smallOpenMs },
  spend101CoinsOfLargePayouts: {
    ms: await measure(createSpending({ recipientCount: 3000 })),
    smallMs: await measure(createSpending({ recipientCount: 101 })),
  },
})
