/*
 * Runs the address book through a whole BackgroundApi on in-memory storage, with stubs where a
 * test needs a fixed answer, a failure or a halt. createPhone holds the stores that outlive a
 * start, setUp adds a password and the entries Ann and Bob, and namesFor reads the book back as
 * names or as 'unsafe'. Tests about restarts change or cut off something in one api, then call
 * start again on the same stores and compare what each password opens.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { createLocalDb } from '@background/dbs/local/createLocalDb'
import { createSimpleDb } from '@background/dbs/simple/createSimpleDb'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { EPasswordMode } from '@shared/enums/password'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { findAddressBookEntry } from '../account/profile/findAddressOwner'

/**
 * Encoded once and reused, since the cut-off test tells the two apart with === to find the one
 * that must fail.
 */
const oldPassword = await encodeSensitiveTextAsync({ text: 'a first password' })
const newPassword = await encodeSensitiveTextAsync({ text: 'a second password' })

/**
 * Gives a 40-digit hex address for each index: 10 becomes 0x, 39 zeros and an a. Different indexes
 * never collide.
 */
const addressOf = (index: number) => `0x${index.toString(16).padStart(40, '0')}`
/**
 * The capital letters matter: lookups and duplicates are tried with the same address in lower
 * case.
 */
const ann = { id: 'ann', name: 'Ann', address: `0xAB${'0'.repeat(38)}`, networkId: 'evm--1' }
/**
 * On another EVM network than Ann, so that matches across networks can be tried, and with a memo
 * that tests remove or tamper with.
 */
const bob = { id: 'bob', name: 'Bob', address: addressOf(2), networkId: 'evm--56', memo: '7' }

/** What the phone keeps while the app ends and starts again. */
function createPhone() {
  // Made outside start, so every start of one phone reads what the former one wrote. The secure
  // storage is made inside and begins empty each time.
  const appStorage = createMemoryKeyValueStorage()
  const objectDatabase = createMemoryObjectDatabase()
  const start = async () => {
    const simpleDb = createSimpleDb({ appStorage, secureStorage: createMemoryKeyValueStorage() })
    const backgroundApi = new BackgroundApi({ simpleDb, localDb: createLocalDb({ objectDatabase }) })
    await backgroundApi.localDb.takeOver()
    // Accepts whatever begins with 0x. The Solana and TON entries wouldn't pass, and go in through
    // bulkSetItemsWithUniq instead of addItem.
    vi.spyOn(backgroundApi.serviceValidator, 'validateAddress').mockImplementation(async ({ address }) =>
      address.startsWith('0x') ? 'valid' : 'invalid',
    )
    return backgroundApi
  }
  return { start }
}

async function setUp() {
  const phone = createPhone()
  const backgroundApi = await phone.start()
  const { serviceAddressBook: book, servicePassword, simpleDb } = backgroundApi
  await servicePassword.setPassword(oldPassword, EPasswordMode.PASSWORD)
  // Answers with the old password until told otherwise; a test that changes the password and then
  // needs the prompt has to change this answer too.
  const prompt = vi
    .spyOn(servicePassword, 'promptPasswordVerify')
    .mockResolvedValue({ password: oldPassword })
  // Saved one after the other, as tests rely on the order Ann, Bob.
  await book.addItem(ann)
  await book.addItem(bob)
  return { ...phone, backgroundApi, book, servicePassword, simpleDb, prompt }
}

/**
 * The word 'unsafe' keeps a book that fails its check apart from an empty one, which gives [].
 */
const namesFor = async ({ serviceAddressBook }: BackgroundApi, password: string) => {
  const { isSafe, items } = await serviceAddressBook.getSafeRawItems({ password })
  return isSafe ? items.map(({ name }) => name) : 'unsafe'
}

// The void matters: Vitest takes a function returned from beforeEach as a cleanup, and a spy is a
// function.
beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}))
afterEach(() => {
  // Restoring mocks doesn't bring back the real clock, so a test with fake timers would leave them
  // to the next one.
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('keeps each name and each address once, whatever is saved at the same time', async () => {
  const { book, simpleDb, backgroundApi } = await setUp()
  const carl = { name: 'Carl', address: addressOf(3), networkId: 'evm--1' }
  // Each row replaces just some of Carl's fields, so that one rule is broken at a time. The second
  // row is Ann's address in other letter case and under another EVM network.
  const refused: [object, string][] = [
    [{ name: 'C'.repeat(25) }, 'Name is too long'],
    [
      { address: ann.address.toLowerCase().replace('0x', '0X'), networkId: 'evm--56' },
      'Address already exist',
    ],
    [{ name: 'bOB' }, 'Name already exist'],
    [{ address: 'nowhere' }, 'Invalid address'],
  ]
  for (const [fields, message] of refused) {
    await expect(book.addItem({ ...carl, ...fields })).rejects.toThrow(message)
  }
  // Both carry the same address under different names and start together. If each checked the book
  // before the other had written, both would get in. Which one wins is left open, hence the
  // sorting.
  const saves = await Promise.allSettled([
    book.addItem(carl),
    book.addItem({ ...carl, name: 'C'.repeat(24) }),
  ])
  expect(saves.map(({ status }) => status).toSorted()).toEqual(['fulfilled', 'rejected'])
  expect(await namesFor(backgroundApi, oldPassword)).toHaveLength(3)

  // Saving Bob unchanged must leave no trace: the history below holds the renaming alone.
  await book.updateItem(bob)
  // A memo given as undefined removes the saved one; leaving the key out isn't the same request.
  await book.updateItem({ id: 'bob', name: 'Robert', memo: undefined })
  const [change, ...others] = await simpleDb.changeHistory.getChangeHistory({
    entityType: EChangeHistoryEntityType.AddressBook,
    entityId: 'bob',
    contentType: EChangeHistoryContentType.Name,
  })
  expect([change, others]).toMatchObject([{ oldValue: 'Bob', value: 'Robert' }, []])
  expect(await book.findItem({ name: 'ROBERT', password: oldPassword })).not.toHaveProperty('memo')
})

it('knows people by their address as their chain compares it', async () => {
  const { book, backgroundApi } = await setUp()
  const sola = {
    id: 'sola',
    name: 'Sola',
    networkId: 'sol--101',
    address: '7EcDhSYGxXyscszYEp35KHN8vvw3svAuLKTzXwCFLtV9',
  }
  const toni = {
    id: 'toni',
    name: 'Toni',
    networkId: 'ton--mainnet',
    address: 'UQDy_zN0Mel7MItGcTQr0kxEJxa7dg_-OGv7_XToTMTKT1Cz',
  }
  // Solana addresses are case-sensitive, so the lower-case spelling is a different address and
  // must not find Sola.
  const wrong = { ...sola, id: 'wrong', name: 'Wrong', address: sola.address.toLowerCase() }
  await book.bulkSetItemsWithUniq([sola, toni], oldPassword)
  const find = async (address: string, { networkId }: { networkId: string }) =>
    (await findAddressBookEntry({ backgroundApi, networkId, address })).addressBookName
  // Ann is saved under evm--1 but looked up with Bob's evm--56, and in lower case.
  expect(await find(ann.address.toLowerCase(), bob)).toBe('Ann')
  expect(await find(sola.address, sola)).toBe('Sola')
  expect(await find(wrong.address, sola)).toBeUndefined()
  // TON writes one account in several forms. This one differs from the saved spelling in its first
  // character and its last three.
  expect(await find('EQDy_zN0Mel7MItGcTQr0kxEJxa7dg_-OGv7_XToTMTKTw12', toni)).toBe('Toni')
  // A backup that has the wrong one mustn't keep the right one out.
  await book.removeItem('sola')
  // The wrong one goes first on purpose: if case were ignored here, its address would count as
  // known and Sola would be skipped.
  await book.bulkSetItemsWithUniq([wrong, sola], oldPassword)
  expect(await find(sola.address, sola)).toBe('Sola')
})

it('still shows who was saved for an own network that is gone, and lets them be changed', async () => {
  const { book, backgroundApi } = await setUp()
  // The stub would accept any 0x address, so the real validator has to show that an unknown
  // network is no obstacle.
  vi.mocked(backgroundApi.serviceValidator.validateAddress).mockRestore()
  await book.addItem({ id: 'carl', name: 'Carl', address: addressOf(3), networkId: 'evm--987654321' })
  await book.updateItem({ id: 'carl', name: 'Carla' })
  // Asking for one EVM network brings all three. Bob keeps evm--56, while Carla, whose network
  // isn't found, is shown under evm--1.
  const { items } = await book.getSafeItems({ networkId: 'evm--1', password: oldPassword })
  expect(items.map(({ name, network }) => [name, network.id])).toEqual([
    ['Ann', 'evm--1'],
    ['Bob', 'evm--56'],
    ['Carla', 'evm--1'],
  ])
})

it('never offers what somebody else stored, also while the book was found safe just now', async () => {
  const { book, simpleDb, backgroundApi, prompt } = await setUp()
  expect(await namesFor(backgroundApi, oldPassword)).toEqual(['Ann', 'Bob'])
  // While the book passes its check, it can't be reset.
  await expect(book.resetItems()).rejects.toThrow('verify result is ok')

  const { items, hash } = await simpleDb.addressBook.getItemsAndHash()
  // Ann's address is replaced but the former hash is kept, as when somebody writes to the storage
  // without knowing the password.
  const forged = [{ ...items[0], address: addressOf(666) }, items[1]]
  await simpleDb.addressBook.updateItemsAndHash({ items: forged, hash })
  await expect(book.getSafeRawItems()).rejects.toThrow('password is required')
  expect(await namesFor(backgroundApi, oldPassword)).toBe('unsafe')
  expect(await book.findItem({ name: 'Ann', password: oldPassword })).toBeUndefined()
  // Name, id and address are all free, so the refusal comes from the failed check and not from the
  // entry.
  await expect(book.addItem({ ...bob, id: 'new', name: 'x', address: addressOf(9) })).rejects.toThrow(
    'failed to verify',
  )

  // A new password doesn't make it the user's own.
  await backgroundApi.servicePassword.updatePassword(oldPassword, newPassword, EPasswordMode.PASSWORD)
  // If the change simply hashed whatever is stored, the forged address would pass from here on.
  expect(await namesFor(backgroundApi, newPassword)).toBe('unsafe')
  prompt.mockResolvedValue({ password: newPassword })
  await book.resetItems()
  expect(await namesFor(backgroundApi, newPassword)).toEqual([])
})

it('still knows the recipients when the password is forgotten, but none that somebody else stored', async () => {
  const { start } = await setUp()
  const backgroundApi = await start()
  const { serviceAddressBook: book, servicePassword, simpleDb } = backgroundApi
  // Spied on before the password is entered, because verifyPassword doesn't hand back this check;
  // its call and its result are awaited separately below.
  const verify = vi.spyOn(book, 'verifyHash')
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  await servicePassword.verifyPassword({ password: oldPassword, passwordMode: EPasswordMode.PASSWORD })
  await vi.waitFor(() => expect(verify).toHaveBeenCalled())
  await verify.mock.results[0]?.value
  // Long enough for the cached password to be dropped, which the next line makes sure of.
  await vi.advanceTimersByTimeAsync(getTimeDurationMs({ hour: 3 }))
  expect(servicePassword.getCachedPassword()).toBeUndefined()

  const find = () => findAddressBookEntry({ backgroundApi, ...bob })
  expect(await find()).toMatchObject({ addressBookName: 'Bob', savedTexts: { memo: '7' } })
  const { items, hash } = await simpleDb.addressBook.getItemsAndHash()
  // Name and address stay as they were, so a check of those alone would miss the changed memo.
  await simpleDb.addressBook.updateItemsAndHash({
    items: items.map((item) => ({ ...item, memo: '8' })),
    hash,
  })
  expect(await find()).toEqual({})
})

/**
 * Never settles, so whoever awaits it stops there, as if the app had ended at that point.
 */
const forever = () => new Promise<never>(() => {})

// Each row names the moment, the password that must open the book after it, and the call that gets
// stuck. The old password holds until localDb.updatePassword has done its work, and the new one
// from then on.
it.each<[when: string, expected: string, cutOff: (api: BackgroundApi) => { mock: { calls: unknown[] } }]>([
  [
    'the old hash is kept twice',
    oldPassword,
    ({ simpleDb }) => vi.spyOn(simpleDb.addressBook, 'updateItemsAndHash').mockImplementation(forever),
  ],
  [
    'the book has moved',
    oldPassword,
    ({ localDb }) => vi.spyOn(localDb, 'updatePassword').mockImplementation(forever),
  ],
  [
    'the credentials have moved',
    newPassword,
    ({ serviceV4Migration }) => vi.spyOn(serviceV4Migration, 'updateV4Password').mockImplementation(forever),
  ],
  [
    'the change is over',
    newPassword,
    ({ serviceAddressBook }) => {
      // Bound before the spy replaces it, so the real work is done and only its caller never hears
      // of it.
      const finish = serviceAddressBook.finishUpdateHash.bind(serviceAddressBook)
      return vi.spyOn(serviceAddressBook, 'finishUpdateHash').mockImplementation(() => finish().then(forever))
    },
  ],
])('opens by the password that holds when the app ends as %s', async (_when, expected, cutOff) => {
  const { backgroundApi, start, servicePassword } = await setUp()
  const step = cutOff(backgroundApi)
  // Not awaited, as it can't finish.
  void servicePassword.updatePassword(oldPassword, newPassword, EPasswordMode.PASSWORD)
  await vi.waitFor(() => expect(step.mock.calls).toHaveLength(1), 10_000)
  vi.restoreAllMocks()

  const other = expected === oldPassword ? newPassword : oldPassword
  const restarted = await start()
  // The wrong password is tried first, so a failed attempt must not spoil what the right one
  // needs.
  expect(await namesFor(restarted, other)).toBe('unsafe')
  expect(await namesFor(restarted, expected)).toEqual(['Ann', 'Bob'])
  // What was left of the change is gone, and another start finds the same.
  expect(await restarted.simpleDb.addressBook.getBackupHash()).toBe('')
  const again = await start()
  expect([await namesFor(again, other), await namesFor(again, expected)]).toEqual(['unsafe', ['Ann', 'Bob']])
})

it('keeps the book when the last write of a password change fails, or only seems to', async () => {
  // First the backup hash stays in place, then it is cleared although an error is reported. The
  // caller sees the same error both times.
  for (const isWritten of [false, true]) {
    const { backgroundApi, start, servicePassword, simpleDb } = await setUp()
    const clear = simpleDb.addressBook.clearBackupHash.bind(simpleDb.addressBook)
    vi.spyOn(simpleDb.addressBook, 'clearBackupHash').mockImplementation(async () => {
      if (isWritten) await clear()
      throw new Error('The storage is full')
    })
    // Must resolve all the same: by then the new password holds, and a rejection would say
    // otherwise.
    await servicePassword.updatePassword(oldPassword, newPassword, EPasswordMode.PASSWORD)
    expect(await namesFor(backgroundApi, newPassword)).toEqual(['Ann', 'Bob'])
    const restarted = await start()
    expect(await namesFor(restarted, oldPassword)).toBe('unsafe')
    expect(await namesFor(restarted, newPassword)).toEqual(['Ann', 'Bob'])
    expect(await simpleDb.addressBook.getBackupHash()).toBe('')
  }
})

it('brings back no former address out of an older backup, but a newer one out of a newer backup', async () => {
  const { book, backgroundApi } = await setUp()
  const older = await book.getItems()
  await book.updateItem({ id: 'ann', address: addressOf(3) })
  const newer = await book.getItems()
  // The former address is no longer in the book, yet it isn't added: its entry is recognised as
  // the Ann whose address has changed since.
  await book.bulkSetItemsWithUniq(older, oldPassword)
  expect(await namesFor(backgroundApi, oldPassword)).toEqual(['Ann', 'Bob'])

  await book.removeItem('ann')
  await book.bulkSetItemsWithUniq(older, oldPassword)
  await book.bulkSetItemsWithUniq(newer, oldPassword)
  // With Ann removed, the older backup brings her back behind Bob. The newer one then has an
  // address not yet in the book, but her name is taken, so it gets the time behind it.
  const names = ['Bob', 'Ann', expect.stringMatching(/^Ann \(\d+\)$/)]
  expect(await namesFor(backgroundApi, oldPassword)).toEqual(names)
})

it('stretches no password to open a long book, also after it was changed', async () => {
  const { book, backgroundApi, servicePassword } = await setUp()
  const many = Array.from({ length: 500 }, (_, index) => ({
    ...bob,
    id: `${index}`,
    name: `Friend ${index}`,
    address: addressOf(index + 10),
  }))
  // Ann, Bob and 500 friends make 502. The first extra has a new address and a taken name, so it
  // is the 503rd; the second is known already and skipped.
  await book.bulkSetItemsWithUniq([...many, { ...many[0], address: addressOf(5000) }, many[1]], oldPassword)
  const derive = vi.spyOn(crypto.subtle, 'deriveKey')
  const names = await namesFor(backgroundApi, oldPassword)
  expect(names).toHaveLength(503)
  expect(names.at(-1)).toMatch(/^Friend 0 \(\d+\)$/)
  await servicePassword.updatePassword(oldPassword, newPassword, EPasswordMode.PASSWORD)

  derive.mockClear()
  // Cleared so that an earlier check can't stand in for the one measured here.
  book.verifyHashTimestamp = undefined
  expect(await namesFor(backgroundApi, newPassword)).toHaveLength(503)
  // Cheaper derivations may still happen; what counts is a call with the full 600000 iterations.
  const stretched = derive.mock.calls.filter(([params]) =>
    JSON.stringify(params).includes('"iterations":600000'),
  )
  expect(stretched).toEqual([])
})
