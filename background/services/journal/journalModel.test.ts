/*
 * Plays seeded random runs of a journal of payments against a simulated chain that lags, loses
 * messages and takes blocks back, then checks that no wish was paid twice. startWorld builds the
 * chain, the clocks, the store and the port between them, and acts as the user who confirms, pays
 * and sends again. run draws forty steps, switches the faults off, lets everything settle and
 * returns the stored row with the wishes. The tests compare these with what the chain has settled.
 * All chance comes from one generator, so the seed in a failure message brings the same run back.
 */
import { describe, expect, it } from 'vitest'
import type { LocalHistoryRow } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import { createSimpleDb } from '@background/dbs/simple/createSimpleDb'
import { SimulatedPaymentChain, SimulatedRefusal } from '@background/testing/SimulatedPaymentChain'
import type { SimulatedTx } from '@background/testing/SimulatedPaymentChain'
import type { TxRefusal } from '@chains/base/types'
import { createHistoryTx } from '@chains/testing/testRecords'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { EDecodedTxStatus, EReplaceTxType } from '@shared/enums/decodedTx'
import { ESendingState } from '@shared/enums/sendingState'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { createJournal } from './createJournal'
import { checkMayComeBack, findEntry } from './findPayment'
import type { PaymentChain } from './PaymentChain'

const { Confirmed, Pending } = EDecodedTxStatus
const { Cancel, SpeedUp } = EReplaceTxType
const minute = 60_000
const hour = 60 * minute
/**
 * The journal writes by this key and the tests read by the account below, so both must lead to one
 * row although the key has the address in lower case.
 */
const key = 'evm--1_0xa'
const account = { networkId: 'evm--1', accountAddress: '0xA' }

/**
 * A message that isn't listed, such as 'insufficient funds', is read as 'never' by readRefusal
 * below.
 */
const refusals: Record<string, TxRefusal['kind']> = { 'already known': 'known', 'nonce too low': 'usedUp' }

/** The same runs each time. */
function createChance(seed: number) {
  let state = seed
  const next = () => {
    state = (Math.imul(state ^ (state >>> 15), 0x2c1b3c6d) + 0x9e3779b9) | 0
    // The unsigned shift makes the number at least 0 and less than 2 ** 32, so the quotient stays
    // below 1 and pick can't reach past the end of a list. From an empty list, pick gives
    // undefined.
    return ((state ^ (state >>> 13)) >>> 0) / 2 ** 32
  }
  return { next, pick: <Item>(items: readonly Item[]) => items[Math.floor(next() * items.length)] }
}

/** What the user wants once, however often it takes a press of Confirm. */
type Wish = { uuid: string; txids: Set<string>; isPromised: boolean }

type Run = {
  seed: number
  hasNonces: boolean
  /** How far the phone's clock is ahead until somebody sets it right. */
  aheadMs?: number
}

/**
 * Nonces decide how a payment can lose: with them, another one takes its place; without them, it
 * runs out at a block height.
 */
function startWorld({ seed, hasNonces, aheadMs = 0 }: Run) {
  const chance = createChance(seed)
  const chain = new SimulatedPaymentChain()
  const { localHistory } = createSimpleDb({ appStorage: createMemoryKeyValueStorage() })
  let clock = 1e12
  let errorMs = aheadMs
  // Read anew at each call, so setting the clock right also reaches a journal that is open
  // already.
  const readPhoneClock = () => clock + errorMs
  let isCalm = false
  let count = 0
  // In calm, nothing goes wrong and no number is drawn.
  const happens = (probability: number) => !isCalm && chance.next() < probability
  const ask = () => chain.ask({ isLagging: happens(0.3) })
  // Undefined means that nobody answered. The port has to keep this apart from a plain false.
  const asked = <Answer>(read: (view: ReturnType<typeof ask>) => Answer): Answer | undefined =>
    happens(0.2) ? undefined : read(ask())
  // The journal's entries carry only a txid, so the port finds the nonce, fee and expiry of a
  // transaction here.
  const signed = new Map<string, SimulatedTx>()
  /** What the user believes to have failed, and hasn't asked for since. */
  const refusedTxids = new Set<string>()
  const sentUnasked: string[] = []
  const txOf = ({ decodedTx: { txid } }: AccountHistoryTx) => signed.get(txid)

  const port: PaymentChain = {
    // The order decides what the journal can know. An error before submit means that nothing
    // arrived, while a refusal or a lost answer after it leaves the transaction with the chain
    // although the caller sees a failure.
    async broadcast({ signedTx }) {
      const tx = signed.get(signedTx.txid)
      if (!tx) throw new Error('Nobody signed this')
      if (refusedTxids.has(signedTx.txid)) sentUnasked.push(signedTx.txid)
      if (happens(0.15)) throw new Error('It was lost on its way')
      const isRefused = happens(0.1)
      // A server on the way sends it once more, and only that answer comes back.
      const isRepeated = happens(0.1)
      if (isRepeated) chain.catchUp()
      chain.submit(tx)
      if (isRepeated) {
        chain.mine()
        chain.submit(tx)
      }
      // One machine doesn't know of the coins yet, and another one has taken it.
      if (isRefused) throw new SimulatedRefusal('insufficient funds')
      if (happens(0.25)) throw new Error('The answer was lost')
    },
    readRefusal: (error) =>
      error instanceof SimulatedRefusal
        ? { kind: refusals[error.message] ?? 'never', message: error.message }
        : undefined,
    isKnown: async (txid) => asked((view) => view.isKnown(txid)),
    async readSettled(tx) {
      const isSettled = asked((view) => view.isSettled(tx.decodedTx.txid))
      if (!isSettled) return undefined
      return { ...tx, originalId: tx.id, decodedTx: { ...tx.decodedTx, status: Confirmed, isFinal: true } }
    },
    // Only a definite false counts as undone. Silence gives undefined and must not take a settled
    // payment back.
    readAgain: async (tx) =>
      asked((view) => view.isSettled(tx.decodedTx.txid)) === false ? 'undone' : undefined,
    async findObstacle(tx) {
      const { nonce, expiresAt } = txOf(tx) ?? {}
      return asked((view) => {
        if (expiresAt !== undefined) {
          // Being known still outweighs the height. A payment signed at 3 blocks has expiresAt 8,
          // and is over once the view's height is 8 and the view doesn't know it.
          const isOver = view.height >= expiresAt && !view.isKnown(tx.decodedTx.txid)
          return isOver ? { hasRunOut: true } : undefined
        }
        // The place is still open while the nonce isn't below the next one: with nextNonce 5,
        // nonce 5 can still get in and nonce 4 is taken.
        if (nonce === undefined || nonce >= view.nextNonce) return undefined
        const winner = view.findByNonce(nonce)
        if (winner?.txid === tx.decodedTx.txid) return undefined
        // The place is used up even if the view can't name the winner; then by is undefined.
        return { by: winner && { txid: winner.txid, isSamePayment: false } }
      })
    },
    listClaims: async (tx) => [claimOf(txOf(tx))],
    findAccelerated: async () => [],
  }
  // Two transactions with nonce 3 share the claim 'nonce 3', so they exclude each other. Without
  // nonces, each has a claim of its own and nothing keeps two from both being paid.
  const claimOf = (tx?: SimulatedTx) => (tx?.nonce === undefined ? `id ${tx?.txid}` : `nonce ${tx.nonce}`)

  /** Each start of the app has a journal that knows no more than what is stored. */
  const open = () =>
    createJournal({
      store: {
        getRows: (keys) => localHistory.getRows(keys),
        getFollowedRows: () => localHistory.getMarkedRows(),
        changeRow: (id, change) => localHistory.changeRow(id, change),
      },
      chainOf: async () => port,
      now: readPhoneClock,
      // Short waits end at once. Those of five seconds or more end at once in about one of five
      // cases and otherwise not at all, so no real time passes. In calm, no long wait ends.
      wait: (ms) => (ms >= 5000 && !happens(0.2) ? new Promise(() => undefined) : Promise.resolve()),
      onEnter: async () => undefined,
      onEnd: () => undefined,
      onLateArrival: () => undefined,
    })
  let journal = open()
  const read = async (): Promise<LocalHistoryRow> => localHistory.getAccount(account)

  async function getNonce(): Promise<number> {
    const used = new Set((await read()).pendingTxs.map(({ decodedTx }) => decodedTx.nonce))
    const { nextNonce, waitingNonce } = ask()
    // The view may lag behind what the wallet has sent, so its own waiting payments are skipped as
    // well. With nextNonce 2, waitingNonce 3 and own payments at 3 and 4, the result is 5.
    let nonce = Math.max(nextNonce, waitingNonce)
    while (used.has(nonce)) nonce += 1
    return nonce
  }

  async function pay({
    wish,
    nextNonce,
    replaced,
    replacedType,
  }: {
    wish: Wish
    nextNonce?: number
    replaced?: AccountHistoryTx
    replacedType?: EReplaceTxType
  }): Promise<void> {
    // A replacement takes the nonce of what it replaces, so that only one of them can be settled.
    const nonce = replaced?.decodedTx.nonce ?? nextNonce
    const txid = `tx${(count += 1)}`
    // The counter is also the fee, so each later transaction offers more than the earlier ones:
    // tx7 pays 7 and can replace tx4.
    const tx = { txid, nonce, fee: count, ...(!hasNonces && { expiresAt: chain.blocks.length + 5 }) }
    // This must precede journal.pay, as broadcast throws for a txid that isn't in the map.
    signed.set(txid, tx)
    // Speed-ups and cancellations count towards the same wish, so the final check allows one
    // settled transaction for the whole family.
    wish.txids.add(txid)
    const entry = {
      ...createHistoryTx({ txid, nonce: nonce ?? Number.NaN, status: Pending }),
      id: txid,
      isLocalCreated: true,
      replacedId: replaced?.id,
      replacedType,
    }
    const claims = { exclusive: [claimOf(tx)], order: nonce, spends: {} }
    const signedTx = { txid, rawTx: txid, encodedTx: {}, ...(!replaced && { uuid: wish.uuid }) }
    try {
      await journal.pay({ key, tx: entry, payment: { signedTx, claims, signedAt: readPhoneClock() } })
    } catch (error) {
      // A speed-up pays nothing beside what it is for.
      if (!replaced) refusedTxids.add(txid)
      throw error
    }
  }

  const wantAgain = (txids: Iterable<string>) => [...txids].forEach((txid) => refusedTxids.delete(txid))

  /** The user presses "Send again" wherever it is offered. */
  async function sendAgain(wishes: Wish[]): Promise<void> {
    const { pendingTxs, confirmedTxs } = await read()
    for (const { id, sending, decodedTx } of [...pendingTxs, ...confirmedTxs]) {
      const wish = wishes.find(({ txids }) => txids.has(decodedTx.txid))
      const isRefused = refusedTxids.has(decodedTx.txid)
      // Who has paid otherwise since doesn't want it.
      if (sending !== ESendingState.Asleep || (isRefused && wish?.isPromised)) continue
      // This has to come before wake, which may broadcast at once. Otherwise, a send that the user
      // has just asked for would be recorded in sentUnasked.
      wantAgain([decodedTx.txid])
      const isWoken = await journal.wake({ key, id }).then(
        () => true,
        () => false,
      )
      // A promise made earlier survives a wake that fails.
      if (wish) wish.isPromised ||= isWoken
    }
  }

  /** As the service does it: what is signed for this wish already is the payment. */
  async function confirm(wish: Wish): Promise<void> {
    // The row is read after this, so that a refused payment which got in after all can be found as
    // the earlier one.
    await journal.recheckRefused({ key, uuid: wish.uuid })
    const row = await read()
    const earlier = findEntry({ row, uuid: wish.uuid })
    if (earlier) wantAgain(wish.txids)
    const nextNonce = hasNonces ? await getNonce() : undefined
    // A refused payment with nonce 4 can't be paid beside a new one with nonce 4, but it can
    // beside one with nonce 5. Without nonces, any refused one of this wish is enough to stop.
    const mayPayBeside = Object.values(row.payments).some(
      ({ refused, signedTx, claims }) =>
        refused && signedTx.uuid === wish.uuid && (!hasNonces || claims.order !== nextNonce),
    )
    // Then the user is asked, and waits.
    if (mayPayBeside) return
    if (!earlier && checkMayComeBack({ row, uuid: wish.uuid, now: readPhoneClock() })) return
    try {
      if (!earlier) await pay({ wish, nextNonce })
      wish.isPromised = true
    } catch {
      wish.isPromised = false
    }
  }

  return {
    chain,
    chance,
    confirm,
    pay,
    read,
    getNonce,
    sendAgain,
    sentUnasked,
    // A function, since restart puts another journal in the variable.
    getJournal: () => journal,
    restart: () => void (journal = open()),
    now: () => clock,
    pass: (ms: number) => void (clock += ms),
    setClockRight: () => void (errorMs = 0),
    calmDown: () => void (isCalm = true),
    // Faults are on again afterwards, whatever held before, so this must not be used once calmDown
    // has been called.
    inCalm: async (work: () => Promise<void>) => {
      isCalm = true
      await work()
      isCalm = false
    },
  }
}

async function run({ seed, hasNonces, aheadMs }: Run) {
  const world = startWorld({ seed, hasNonces, aheadMs })
  const { chain, chance, confirm, pay, read } = world
  const wishes: Wish[] = []
  const cancelled = new Set<Wish>()
  /** Nobody presses Confirm there again. */
  const closed = new Set<Wish>()
  const minedAt: number[] = []
  const findWaiting = async () => chance.pick((await read()).pendingTxs)
  const wishOf = (tx?: AccountHistoryTx) => wishes.find(({ txids }) => tx && txids.has(tx.decodedTx.txid))

  const replace = async (isCancelled: boolean) => {
    const waiting = await findWaiting()
    const wish = wishOf(waiting)
    if (!waiting || !wish) return
    // Only the newest of a family is replaced; one that has a waiting successor is left alone.
    const isNewest = (await read()).pendingTxs.every(({ replacedId }) => replacedId !== waiting.id)
    if (!isNewest) return
    // Marked before the outcome is known: even if the cancellation fails, Confirm isn't pressed
    // again for this wish.
    if (isCancelled) cancelled.add(wish)
    await pay({ wish, replaced: waiting, replacedType: isCancelled ? Cancel : SpeedUp }).catch(
      () => undefined,
    )
  }
  // Steps are picked by their position, so adding, removing or moving one changes what each seed
  // plays, including those in worstSeeds. The same goes for any further draw of chance.
  const steps: Record<string, () => unknown> = {
    wish: async () => {
      const wish = { uuid: `wish${wishes.length}`, txids: new Set<string>(), isPromised: false }
      wishes.push(wish)
      await confirm(wish)
    },
    again: () => {
      const wish = chance.pick(wishes)
      return wish && !cancelled.has(wish) && !closed.has(wish) ? confirm(wish) : undefined
    },
    sendAgain: () => world.sendAgain(wishes),
    look: () => world.getJournal().look({ keys: [key] }),
    lookForUndone: () => world.getJournal().findUndone({ key, toldTxs: [] }),
    mine: () => {
      chain.mine()
      minedAt.push(world.now())
    },
    sleep: async () => {
      // What is taken back is noticed within minutes, or never.
      for (const _look of [1, 2]) {
        await world.inCalm(() => world.getJournal().findUndone({ key, toldTxs: [] }))
        world.pass(minute * 6)
      }
      world.pass(minute * 120)
      for (const wish of wishes) if (wish.isPromised) closed.add(wish)
      chain.catchUp()
    },
    pass: () => {
      world.pass(minute * 2)
      // No machine lags for as long as the journal doubts.
      chain.catchUp()
    },
    restart: world.restart,
    forget: () => chain.forget(Math.floor(chance.next() * 9)),
    ...(aheadMs && { setClockRight: world.setClockRight }),
    ...(hasNonces && {
      speedUp: () => replace(false),
      cancel: () => replace(true),
      takeBack: () => {
        // With nothing mined yet, the age is counted from 0 and is far more than 15 minutes. A
        // block from 10 minutes ago may be taken back, one from before a sleep of 132 minutes may
        // not.
        const isYoung = world.now() - (minedAt.pop() ?? 0) < 15 * minute
        if (isYoung) chain.takeBack({ isForgotten: chance.next() < 0.5 })
      },
      openHistory: async () => {
        chain.catchUp()
        const toldTxs = chain.settled.map(({ txid, nonce = 0 }) => ({
          ...createHistoryTx({ txid, nonce, status: Confirmed }),
          id: txid,
        }))
        const open = () => world.getJournal().look({ keys: [key], toldTxs: new Map([[key, toldTxs]]) })
        await open()
        // Without an answer, nobody may say yet that one has lost its place.
        await world.inCalm(open)
        const { confirmedTxs } = await read()
        const own = confirmedTxs.filter((tx) => wishOf(tx) && tx.decodedTx.status === Confirmed)
        const nonces = own.map(({ decodedTx }) => decodedTx.nonce)
        // The set drops repeats, so nonces 3, 4, 3 would be compared with 3, 4 and fail.
        expect(nonces, `two in one place, seed ${seed}: ${trail.join(' ')}`).toEqual([...new Set(nonces)])
      },
      // It takes the next waiting place with a transaction that belongs to no wish, so the
      // wallet's own payments can lose theirs to it.
      otherDevice: () => {
        const { waitingNonce } = chain.ask({ isLagging: false })
        chain.submit({ txid: `other${chance.next()}`, nonce: waitingNonce, fee: 1 })
      },
    }),
  }
  const names = Object.keys(steps)
  const trail: string[] = []
  for (let step = 0; step < 40; step += 1) {
    const name = chance.pick(names) ?? ''
    trail.push(name)
    await steps[name]?.()
  }

  world.calmDown()
  world.setClockRight()
  const settle = async () => {
    // Eight rounds mine eight blocks, more than the five after which a payment without a nonce
    // runs out.
    for (let round = 0; round < 8; round += 1) {
      world.pass(minute * 6)
      chain.catchUp()
      await world.getJournal().look({ keys: [key] })
      await world.sendAgain(wishes)
      await world.getJournal().findUndone({ key, toldTxs: [] })
      chain.mine()
    }
  }
  await settle()
  // What another device sent and the network lost leaves a gap, which the next payment fills.
  for (let gaps = 0; gaps < 9 && (await read()).pendingTxs.length > 0; gaps += 1) {
    await steps.wish?.()
    await settle()
  }
  return { ...world, wishes, cancelled, trail, row: await read() }
}

/** Each of these once ended in a payment too many. */
const worstSeeds = [1571, 1880, 2799, 4327, 4329, 5451, 10_590, 11_487, 12_314]

describe.each([
  { name: 'a chain with nonces', hasNonces: true, runs: 700 },
  { name: 'such a chain, with a clock hours ahead', hasNonces: true, aheadMs: 5 * hour, runs: 300 },
  { name: 'such a chain, with a clock a year ahead', hasNonces: true, aheadMs: 9000 * hour, runs: 300 },
  { name: 'a chain without, whose payments run out', hasNonces: false, runs: 300 },
])('on $name', ({ hasNonces, aheadMs, runs }) => {
  it('pays once for each wish, tells of all, and ends with nothing stuck', async () => {
    // The first case plays the seeds 0 to 699 and then the nine listed ones.
    for (const seed of [...Array(runs).keys(), ...worstSeeds]) {
      const { chain, wishes, trail, row, sentUnasked } = await run({ seed, hasNonces, aheadMs })
      const settled = new Set(chain.settled.map(({ txid }) => txid))
      const entries = [...row.pendingTxs, ...row.confirmedTxs]
      const where = `seed ${seed}: ${trail.join(' ')}`
      expect(
        row.pendingTxs.map(({ id }) => id),
        `stuck, ${where}`,
      ).toEqual([])
      expect(sentUnasked, `sent though it was told as refused, ${where}`).toEqual([])
      for (const { txids, isPromised, uuid } of wishes) {
        const paid = [...txids].filter((txid) => settled.has(txid))
        expect(paid.length, `${uuid} was paid twice, ${where}`).toBeLessThan(2)
        const told = entries.filter(({ decodedTx }) => txids.has(decodedTx.txid))
        if (isPromised) expect(told.length, `${uuid} vanished, ${where}`).toBeGreaterThan(0)
        const shown = told.filter(({ decodedTx }) => decodedTx.status === Confirmed)
        // This works both ways: nothing is shown as confirmed that the chain hasn't settled, and
        // nothing settled is left out. Both lists are empty for a wish that came to nothing.
        expect(
          shown.map(({ decodedTx }) => decodedTx.txid),
          `${uuid}, ${where}`,
        ).toEqual(paid)
      }
    }
  })
})
