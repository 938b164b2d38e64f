/*
 * Runs createLyskaCardNfc against a simulated card over an in-memory air, with no dialogs in
 * between. Before each test a new card A1 is held and introduced, and lastCardInfo keeps what it
 * said then; a test has to call introduce again where that must be up to date. The shared onAnswer
 * lets a test take the card away after a given number of answers, and wrapped connect functions
 * lose or alter single commands.
 */
import { beforeEach, expect, test } from 'vitest'
import { createSimulatedNfc } from '@platform/common/createSimulatedNfc'
import { createMemoryAir } from '@platform/common/simulatedAir'
import type { Nfc } from '@platform/ports/nfc'
import { createCardHolder } from '@simulated-device/backup-card/createCardHolder'
import { SimulatedBackupCard } from '@simulated-device/backup-card/SimulatedBackupCard'
import { CardErrors } from './CardErrors'
import type { CardInfo, CardResult } from './cardTypes'
import { createLyskaCardNfc } from './createLyskaCardNfc'

/**
 * 40 digits and 8 more characters, 48 in all. otherPayload has the same length and differs in the
 * digits alone.
 */
const payload = `${'1234567890'.repeat(4)}ffff0100`
const otherPayload = `${'0987654321'.repeat(4)}ffff0100`
const pin = '123456'

let answers = 0
let onAnswer = () => {}
const air = createMemoryAir()
/**
 * Wrapped in a function, so that the holder calls whatever onAnswer is at that moment and tests
 * can replace it.
 */
const holder = createCardHolder({ air, onAnswer: () => onAnswer() })
const nfc = createSimulatedNfc({ air, openCards: () => undefined })
const cardNfc = createLyskaCardNfc({ nfc })

let card: SimulatedBackupCard
let lastCardInfo: CardInfo
beforeEach(async () => {
  onAnswer = () => undefined
  answers = 0
  card = new SimulatedBackupCard({ serialNumber: 'A1' })
  await holder.hold(card)
  lastCardInfo = await introduce()
})

/** Every tap ends by itself, as the dialog's does. */
async function tap(work: (signal: AbortSignal) => Promise<CardResult>): Promise<CardResult> {
  const end = new AbortController()
  try {
    // Without the await, finally would abort the signal while the work is still going on, and
    // withCard could report UserCancel.
    return await work(end.signal)
  } finally {
    end.abort()
  }
}
async function introduce(): Promise<CardInfo> {
  const { cardInfo } = await tap((signal) => cardNfc.getLyskaInfo({ signal }))
  if (!cardInfo) throw new Error('There is no card')
  return cardInfo
}
/**
 * risksErasure lets a wrong PIN reach the card even on its last try, where withCard would
 * otherwise stop with CardLock.
 */
const read = (entered = pin) =>
  tap((signal) => cardNfc.getMnemonicWithPin({ signal, pin: entered, risksErasure: true }))
/**
 * overwrite follows lastCardInfo, so after a first write it stays false until lastCardInfo is
 * renewed or args say otherwise.
 */
const write = (args: Partial<Parameters<typeof cardNfc.setMnemonic>[0]> = {}) =>
  tap((signal) =>
    cardNfc.setMnemonic({ signal, payload, pin, overwrite: !lastCardInfo.isNewCard, lastCardInfo, ...args }),
  )
const changePin = (newPin: string, with_ = cardNfc) =>
  tap((signal) => with_.changePin({ signal, pin, newPin, lastCardInfo }))
const takeAwayAfter = (count: number) => {
  answers = 0
  onAnswer = () => {
    answers += 1
    if (answers === count) holder.takeAway()
  }
}

test('a card keeps a phrase behind its PIN, and tells that it is none for real use', async () => {
  expect(lastCardInfo).toEqual({ serialNumber: 'A1', isNewCard: true, triesLeft: 10, isSimulated: true })
  expect((await read()).error).toEqual({ code: CardErrors.NotInitializedError })
  expect((await write()).error).toBeUndefined()
  expect((await read()).data).toBe(payload)
  expect(await read('000000')).toMatchObject({
    error: { code: CardErrors.PasswordWrong },
    cardInfo: { triesLeft: 9 },
  })
  expect((await changePin('654321')).error).toBeUndefined()
  expect((await read('654321')).data).toBe(payload)
})

test('taken away at any moment of a write, it holds the old backup or the new one', async () => {
  await write()
  // isNewCard is false from here on, so the writes below may overwrite.
  lastCardInfo = await introduce()
  const found = new Set<string | undefined>()
  // A low count cuts the write off before the new payload is kept, a higher one after that. Once
  // otherPayload is on the card, a write finds it there and returns without writing.
  for (let count = 1; count <= 8; count++) {
    takeAwayAfter(count)
    const { error } = await write({ payload: otherPayload })
    onAnswer = () => undefined
    await holder.hold(card)
    const { data } = await read()
    expect([payload, otherPayload]).toContain(data)
    if (!error) expect(data).toBe(otherPayload)
    found.add(data)
  }
  // Both payloads must have been found, or the counts wouldn't have reached both sides of the
  // moment when the new backup takes over.
  expect(found.size).toBe(2)
  // The user holds it there once more.
  expect((await write({ payload: otherPayload })).error).toBeUndefined()
})

test('another card than the one before is neither written to nor given another PIN', async () => {
  await write()
  const other = new SimulatedBackupCard({ serialNumber: 'B2' })
  await holder.hold(other)
  const mismatch = { code: CardErrors.DeviceMismatch }
  // withCard compares B2 with the A1 of lastCardInfo right after the introduction, before a PIN is
  // sent.
  expect((await write({ payload: otherPayload })).error).toEqual(mismatch)
  expect((await changePin('654321')).error).toEqual(mismatch)
  expect(other.isNewCard).toBe(true)
})

test('a backup that came in between is not overwritten', async () => {
  await write({ payload: otherPayload })
  // lastCardInfo still says that the card is new, so overwrite is false. The PIN fits, the payload
  // read differs, and InitializedError comes before anything is written.
  expect((await write()).error).toEqual({ code: CardErrors.InitializedError })
  expect((await read()).data).toBe(otherPayload)
})

test('what was done counts as done when the answer gets lost', async () => {
  /** Obeys, and is away before it can say so. */
  const losing = (instruction: number): Nfc => ({
    ...nfc,
    connect: async (args) => {
      const { transceive } = await nfc.connect(args)
      return {
        transceive: async (command) => {
          const answer = await transceive(command)
          // The card has already obeyed by now. A plain Error is no CardRefusal, so withCard
          // reports InterruptError.
          if (command[1] === instruction && command[0] === 0x80) throw new Error('Gone')
          return answer
        },
      }
    },
  })
  const lost = { code: CardErrors.InterruptError }
  const write0 = await tap((signal) =>
    createLyskaCardNfc({ nfc: losing(0xd0) }).setMnemonic({
      signal,
      payload,
      pin,
      overwrite: false,
      lastCardInfo,
    }),
  )
  expect(write0.error).toEqual(lost)
  // On a card that already holds the payload, setMnemonic returns before it looks at overwrite.
  expect((await write()).error).toBeUndefined()
  expect((await changePin('654321', createLyskaCardNfc({ nfc: losing(0x24) }))).error).toEqual(lost)
  // The old PIN is refused now with more than one try left, so changePin unlocks with the new one
  // and takes that as done.
  expect((await changePin('654321')).error).toBeUndefined()
  expect((await read('654321')).data).toBe(payload)
})

test('what a card keeps otherwise than it was written is no backup', async () => {
  const damaging: Nfc = {
    ...nfc,
    connect: async (args) => {
      const { transceive } = await nfc.connect(args)
      let pieces = 0
      return {
        transceive: (command) => {
          if (command[1] === 0xd0) pieces += 1
          // The third write piece reaches the card with one byte changed, in a copy of the
          // command. The card agrees to it, and only reading the payload back shows the
          // difference.
          return transceive(command[1] === 0xd0 && pieces === 3 ? command.with(9, 0x78) : command)
        },
      }
    },
  }
  const { error } = await tap((signal) =>
    createLyskaCardNfc({ nfc: damaging }).setMnemonic({
      signal,
      payload,
      pin,
      overwrite: false,
      lastCardInfo,
    }),
  )
  expect(error).toEqual({ code: CardErrors.ExecFailure })
})

test('a card of another kind, which agrees to everything, hears no phrase', async () => {
  const heard: number[] = []
  const foreign: Nfc = {
    ...nfc,
    connect: async () => ({
      transceive: async (command) => {
        heard.push(command[1])
        // A success status without data carries no serial number, so introduce refuses before the
        // card is asked for anything else.
        return Uint8Array.of(0x90, 0)
      },
    }),
  }
  const { error } = await tap((signal) => createLyskaCardNfc({ nfc: foreign }).getLyskaInfo({ signal }))
  expect(error).toEqual({ code: CardErrors.ExecFailure })
  expect(heard).toEqual([0xa4])
})

test('nobody loses a backup to a last wrong PIN without having been warned', async () => {
  await write()
  // Each wrong PIN costs one of the 10 tries, so 9 of them leave 1.
  for (let count = 1; count <= 9; count++) await read('000000')
  const ask = (risksErasure: boolean) =>
    tap((signal) => cardNfc.getMnemonicWithPin({ signal, pin: '000000', risksErasure }))
  // CardLock comes before the PIN is sent, so the count stays at 1 and the backup is still there.
  expect(await ask(false)).toMatchObject({ error: { code: CardErrors.CardLock }, cardInfo: { triesLeft: 1 } })
  expect(card.isNewCard).toBe(false)
  expect((await ask(true)).error).toEqual({ code: CardErrors.UpperErrorAutoReset })
  expect(card.isNewCard).toBe(true)
})

test('who stops waiting hears so, also with no card around', async () => {
  holder.takeAway()
  const end = new AbortController()
  // Started without tap and not awaited, as the abort has to come while connect still waits for a
  // card.
  const waiting = cardNfc.getLyskaInfo({ signal: end.signal })
  end.abort()
  expect((await waiting).error).toEqual({ code: CardErrors.UserCancel })
})
