/*
 * Checks the account profile service against a test background in which server calls, name lookups
 * and some vault methods are replaced by spies. Tests that need a background create their own, so
 * accounts, address book entries and history saved in one don't reach the next. Many go through
 * queryAddress, which validates a text, may resolve it as a name, and then adds what other helpers
 * find: the account's name, the server's badges, look-alikes, or an owner on another chain. The
 * last tests cover relayed requests, stored account values and account details. The spies and the
 * currency atom outlive a single background, so they are undone after each test.
 */
import { getAddress } from 'ethers'
import { afterEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'
import { encodeSensitiveTextAsync } from '@secret/index'
import { currencyPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { vaultFactory } from '@chains/vaultFactory'
import { EAddressInteractionStatus } from '@shared/enums/addressActions'
import { EPasswordMode } from '@shared/enums/password'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import { getRequestWalletType } from '@shared/accounts/getRequestWalletType'
import { ERequestWalletTypeEnum } from '@shared/enums/requestWalletType'
import { JsonRPCResponseError, ResponseError } from '@shared/errors'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { createAccountTestSet, evmAddress, password } from '../../../testing/createAccountTestSet'
import type { AddressQueryResult } from './AddressQueryResult'

const networkId = presetNetworksMap.eth.id
const { NOT_INTERACTED, INTERACTED, UNKNOWN } = EAddressInteractionStatus
const otherAddress = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8'

// One test below stores its own exchange rates in the global currency atom, and others replace
// methods by spies. Without this reset, a later test would convert with those rates or get an
// answer meant for another test.
afterEach(async () => {
  vi.restoreAllMocks()
  await currencyPersistAtom.set(JOTAI_RESET)
})

/** The server answers what the test says. */
function setUp({ backgroundApi } = createTestBackground()) {
  const { serviceAccountProfile: service, simpleDb } = backgroundApi
  // Until a test sets an answer, the spy passes calls on to the real callServer. What reply sets
  // stays in force for all later calls until it is replaced, whereas the variants ending in Once
  // are used up first.
  const answer = vi.spyOn(backgroundApi, 'callServer')
  const reply = (data: unknown) => answer.mockResolvedValue(data)
  return { backgroundApi, service, values: simpleDb.accountValue, answer, reply }
}

/**
 * The account only watches evmAddress, which matters below: it can be the sender and can be found
 * by name, but findLookAlike doesn't count it among own accounts. Its name, Safe, is what the name
 * tests look for.
 */
async function setUpWithAccount() {
  const stores = createTestBackground()
  const { serviceAccount } = await createAccountTestSet(stores)
  const { accounts } = await serviceAccount.addWatchingAccount({ input: evmAddress, networkId, name: 'Safe' })
  const [account] = accounts
  await serviceAccount.saveAccountAddresses({ networkId, account })
  // The same stores have to be passed on. With its default argument, setUp would create a second
  // background that knows nothing of this account.
  return { ...setUp(stores), accountId: account.id }
}

// In the first row the wallet id decides although the account id begins like that of an HD wallet.
// In the second the wallet id tells nothing, so the account id decides. A watched URL has a type
// of its own, apart from a watched address.
it.each([
  [{ walletId: 'qr-1', accountId: 'hd-1--a' }, ERequestWalletTypeEnum.HW_QRCODE],
  [{ walletId: 'other', accountId: 'imported--60--a' }, ERequestWalletTypeEnum.PRIVATE_KEY],
  [{ accountId: 'watching--url' }, ERequestWalletTypeEnum.URL],
  [{ accountId: 'watching--60--a' }, ERequestWalletTypeEnum.WATCHED_ONLY],
  [{}, ERequestWalletTypeEnum.UNKNOWN],
])('%j is a wallet of the type %s', (wallet, type) => {
  expect(getRequestWalletType(wallet)).toBe(type)
})

it('tells what the server knows of a recipient, and nothing where it is not asked', async () => {
  const { backgroundApi, service, answer, reply, accountId } = await setUpWithAccount()
  const read = () => service.getAddressAccountBadge({ networkId, toAddress: otherAddress })
  // Object.entries turns the keys into the strings '0' to '3', and it is as strings that the
  // server's codes are compared. Both 2 and 3 end in the default branch of readInteraction, so a
  // code that the app doesn't know reads as unknown and not as a first payment.
  for (const [interacted, status] of Object.entries({
    0: NOT_INTERACTED,
    1: INTERACTED,
    2: UNKNOWN,
    3: UNKNOWN,
  })) {
    reply({ interacted, isScam: true, label: 'Trap' })
    expect(await read()).toMatchObject({ interacted: status, isScam: true, addressLabel: 'Trap', badges: [] })
  }
  // This is what readBadge makes of an empty reply. Its addressLabel is undefined, which toEqual
  // treats like a missing key.
  const nothing = { isScam: false, isContract: false, isCex: false, interacted: UNKNOWN, badges: [] }
  answer.mockRejectedValueOnce(new Error('Offline'))
  expect(await read()).toEqual(nothing)
  // Clearing forgets the calls made so far but keeps the standing reply, which says isScam. So if
  // the custom network were asked about after all, both the result and the call count would show
  // it.
  answer.mockClear()
  vi.spyOn(backgroundApi.serviceNetwork, 'isCustomNetwork').mockResolvedValueOnce(true)
  expect(await read()).toEqual(nothing)
  expect(answer).not.toHaveBeenCalled()

  reply({ interacted: '1', isContract: true })
  // checkAccountBadges returns its findings by writing them into the result it is given. Each call
  // therefore needs a fresh object, or the interaction status of the first check would still stand
  // there in the second.
  const check = async (toAddress: string) => {
    const result: AddressQueryResult = {}
    await service.checkAccountBadges({
      networkId,
      accountId,
      toAddress,
      checkInteractionStatus: true,
      result,
    })
    return result
  }
  // The reply says isContract, yet that is missing here, as this query doesn't ask for it with
  // checkAddressContract. For evmAddress, the sender's own address, the interaction status is left
  // out as well, although the server sent one.
  const badges = { isScam: false, isCex: false, addressBadges: [] }
  expect(await check(otherAddress)).toEqual({ ...badges, addressInteractionStatus: INTERACTED })
  expect(await check(evmAddress)).toEqual(badges)
  // A form that waits for a silent server can't be saved.
  expect(answer).toHaveBeenLastCalledWith('fetchAddressBadges', expect.anything(), { timeout: 5000 })
})

it('looks a name up, and then what is known of its address', async () => {
  const { backgroundApi, service, reply, accountId } = await setUpWithAccount()
  const validate = vi
    .spyOn(backgroundApi.serviceValidator, 'validateAddress')
    .mockImplementation(async ({ address }) => (address.startsWith('0x') ? 'valid' : 'invalid'))
  const names = [evmAddress, otherAddress].map((value) => ({ value }))
  const resolve = vi.spyOn(backgroundApi.serviceNameResolver, 'resolveName').mockResolvedValue({ names })
  reply({})
  const query = { networkId, enableWalletName: true, checkAddressContract: true }
  // The spaces around the text are cut off before anything else is done with it, as input shows.
  // Of the two addresses found, the first is taken as resolveAddress, and the options keep both in
  // the order of the reply. The account's name then belongs to the resolved address, not to the
  // text.
  expect(await service.queryAddress({ ...query, address: ' me.eth ', enableNameSolve: true })).toMatchObject({
    input: 'me.eth',
    validStatus: 'valid',
    resolveAddress: evmAddress,
    resolveOptions: [evmAddress, otherAddress],
    walletAccountName: 'Watch-only / Safe',
    walletAccountId: accountId,
    isContract: false,
  })
  // Without enableNameSolve the same text is merely an invalid address. The exact comparison shows
  // that neither an account name nor a contract flag is added to an invalid result.
  expect(await service.queryAddress({ ...query, address: 'me.eth' })).toEqual({
    input: 'me.eth',
    validStatus: 'invalid',
  })

  // The spy takes effect because the service gets this very vault object for the network. A chain
  // that resolves names by itself comes before the general resolver, which would have given
  // evmAddress first.
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  vi.spyOn(vault, 'resolveDomainName').mockResolvedValue({ names: [{ value: otherAddress }] })
  // Both spies were called by the queries above. They are cleared so that the last two checks
  // speak of handleNameSolve alone.
  resolve.mockClear()
  validate.mockClear()
  expect(await service.handleNameSolve(networkId, 'me.eth', { validStatus: 'valid' })).toEqual({
    validStatus: 'valid',
    resolveAddress: otherAddress,
    resolveOptions: [otherAddress],
  })
  expect(resolve).not.toHaveBeenCalled()
  expect(validate).not.toHaveBeenCalled()
})

// A recovery phrase, a private key of 64 hex digits and a pairing link with its key are things
// that people paste into the wrong field. A name lookup would send them off the device, so they
// must be refused before that, even with name solving switched on.
it.each([
  'abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon about',
  '4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318',
  'wc:topic@2?symKey=k',
])('asks no server for the name "%s"', async (address) => {
  const { backgroundApi, service } = await setUpWithAccount()
  const resolve = vi.spyOn(backgroundApi.serviceNameResolver, 'resolveName')
  expect(await service.queryAddress({ networkId, address, enableNameSolve: true })).toMatchObject({
    validStatus: 'invalid',
  })
  expect(resolve).not.toHaveBeenCalled()
})

it('says where a name leads that is no address, and where nobody can look one up', async () => {
  const { backgroundApi, service } = await setUpWithAccount()
  // The entry is saved on Polygon but asked for on Ethereum. For EVM networks findNamed doesn't
  // insist on the exact network, so it counts. The entry on Bitcoin doesn't, which is why its name
  // leads nowhere below.
  const saved = { address: otherAddress, networkId: presetNetworksMap.polygon.id }
  const ofBitcoin = { address: 'bc1', networkId: presetNetworksMap.btc.id }
  vi.spyOn(backgroundApi.serviceAddressBook, 'getItems').mockResolvedValue([
    { id: '1', name: 'Ann Lee', ...saved },
    { id: '2', name: 'Bob', ...ofBitcoin },
  ])
  const resolve = vi
    .spyOn(backgroundApi.serviceNameResolver, 'resolveName')
    .mockResolvedValue({ names: [], isNotOffered: true })
  // Shows where the name was found or, failing that, the problem. An undefined second value means
  // that the text is refused without a further reason.
  const ask = async (address: string) => {
    const query = { networkId, address, enableNameSolve: true, checkNames: true }
    const { validStatus, namedIn, problem } = await service.queryAddress(query)
    return [validStatus, namedIn ?? problem]
  }
  // The text is trimmed and compared in lower case with any part of a name, so " ann " finds Ann
  // Lee. The book is searched before the accounts, and "safe" matches no entry, so it gets as far
  // as the watched account.
  expect(await ask(' ann ')).toEqual(['invalid', 'addressBook'])
  expect(await ask('safe')).toEqual(['invalid', 'accounts'])
  expect(await ask('Bob')).toEqual(['invalid', undefined])
  expect(await ask('vitalik.eth')).toEqual(['invalid', expect.stringContaining('Names can’t be looked up')])
  // Now the lookup is offered but finds nothing. The explanation has to vanish, as it is about
  // networks where names can't be looked up and not about names that don't exist.
  resolve.mockResolvedValue({ names: [] })
  expect(await ask('vitalik.eth')).toEqual(['invalid', undefined])
})

it("refuses the sender's own address where the chain does", async () => {
  const { service, accountId } = await setUpWithAccount()
  const query = (address: string) =>
    service.queryAddress({ networkId, accountId, address, checkSendToSelf: true })
  expect(await query(evmAddress)).toMatchObject({ validStatus: 'valid' })
  const vault = await vaultFactory.getVault({ networkId, accountId })
  // The settings are copied before the flag is changed, since the object may be shared by other
  // vaults of the chain. The same query is valid before and refused after, so the flag alone makes
  // the difference.
  const settings = { ...(await vault.getVaultSettings()), cannotSendToSelf: true }
  vi.spyOn(vault, 'getVaultSettings').mockResolvedValue(settings)
  expect(await query(evmAddress)).toMatchObject({ validStatus: 'sender' })
  expect(await query(otherAddress)).toMatchObject({ validStatus: 'valid' })
})

it('tells an address from one that the sender has paid and that has the same ends', async () => {
  const { backgroundApi, service, accountId } = await setUpWithAccount()
  // Swaps eight hex digits in the middle and keeps the first 9 and the last 23, so the length
  // stays 40 and both ends look the same when the address is shortened.
  const lookAlike = otherAddress.replace('51812dc3', '00000000')
  const paidElsewhere = `0x4321${'6'.repeat(32)}dcba`
  const transfer = { from: evmAddress, amount: '1', tokenIdOnNetwork: '', icon: '', name: '', symbol: '' }
  // Builds a confirmed payment created on this device, which makes its payee certain. The cases
  // below weaken that in two ways: isUnsigned marks a transfer that the sender didn't sign, and
  // isLocalCreated false marks one that was learned from elsewhere.
  const pay = (id: string, to: string, isUnsigned?: boolean): AccountHistoryTx => {
    const sends = [{ ...transfer, to, isUnsigned }]
    const assetTransfer = { from: evmAddress, to, sends, receives: [] }
    const actions = [{ type: EDecodedTxActionType.ASSET_TRANSFER, assetTransfer }]
    const sender = { owner: evmAddress, signer: evmAddress, networkId, accountId }
    const status = EDecodedTxStatus.Confirmed
    return {
      id,
      isLocalCreated: true,
      decodedTx: { ...sender, txid: id, nonce: 1, actions, status, extraInfo: null },
    }
  }
  await backgroundApi.simpleDb.localHistory.saveLocalHistoryTxs({
    networkId,
    accountAddress: evmAddress,
    // The thief's own token claims that he was paid, too, and so does the explorer of a network that his site added.
    confirmedTxs: [
      pay('1', otherAddress),
      pay('2', lookAlike, true),
      { ...pay('3', lookAlike), isLocalCreated: false },
      { ...pay('5', paidElsewhere), isLocalCreated: false },
    ],
  })
  // While the network counts as custom, listParties drops payees that aren't certain. Of the four
  // payments saved above, the first alone remains, so otherAddress is the one known payee to
  // compare with.
  const isCustom = vi.spyOn(backgroundApi.serviceNetwork, 'isCustomNetwork').mockResolvedValue(true)
  const check = async (address: string, on = networkId) =>
    (await service.queryAddress({ networkId: on, accountId, address, checkInteractionStatus: true }))
      .lookAlike?.address
  // The look-alike differs from otherAddress in its full form but has the same shortened one, so
  // the known address is returned, written with its checksum as localValidateAddress shows it.
  expect(await check(lookAlike)).toBe(getAddress(otherAddress))
  // By many small payments, anybody can fill the history.
  const dust = Array.from({ length: 60 }, (_, i) => ({ ...pay(`dust ${i}`, ''), isLocalCreated: false }))
  await backgroundApi.simpleDb.localHistory.saveLocalHistoryTxs({
    networkId,
    accountAddress: evmAddress,
    confirmedTxs: dust,
  })
  expect(await check(lookAlike)).toBe(getAddress(otherAddress))
  // An address is the same person's on each of these networks.
  expect(await check(lookAlike, presetNetworksMap.polygon.id)).toBe(getAddress(otherAddress))
  // The checksummed spelling and the small one have the same normalized form. An address that is
  // certainly known is accepted at once, before anything is compared with it. The sender's own
  // address below has no ends in common with anybody known.
  expect(await check(getAddress(otherAddress))).toBeUndefined()
  expect(await check(evmAddress)).toBeUndefined()

  // This account isn't watched, so listOwners counts it among the own accounts. The payment saved
  // for it below has to be found although the sender in check remains the watched account.
  const { accounts } = await backgroundApi.serviceAccount.addImportedAccount({
    input: await encodeSensitiveTextAsync({ text: '01'.repeat(32) }),
    networkId,
  })
  const friend = `0x1234${'5'.repeat(32)}abcd`
  await backgroundApi.simpleDb.localHistory.saveLocalHistoryTxs({
    networkId,
    accountAddress: accounts[0].address,
    confirmedTxs: [pay('4', friend)],
  })
  // The user knows whom another account has paid.
  expect(await check(friend.replace(/5{20}/, '0'.repeat(20)))).toBe(getAddress(friend))
  // Twenty of the 32 sixes become zeros, which leaves both ends alone. The imitated address is
  // known merely from a transaction that this device didn't create, so it is ignored on a custom
  // network and counts as soon as the network is no longer custom.
  const imitated = paidElsewhere.replace(/6{20}/, '0'.repeat(20))
  expect(await check(imitated)).toBeUndefined()
  isCustom.mockResolvedValue(false)
  expect(await check(imitated)).toBe(getAddress(paidElsewhere))
  // Here the address itself is among the payees, but not for certain, so findLookAlike compares it
  // with certain ones alone. None of those has its ends. In the next check the same rule finds
  // otherAddress, although the look-alike now stands among the payees, too.
  expect(await check(paidElsewhere)).toBeUndefined()
  // A token's maker may have moved it there.
  expect(await check(lookAlike)).toBe(getAddress(otherAddress))
})

it('tells two addresses apart that have both paid the user, whichever of them is the thief’s', async () => {
  const { backgroundApi, service, accountId } = await setUpWithAccount()
  const lookAlike = getAddress(otherAddress.replace('51812dc3', '00000000').toLowerCase())
  const amounts = { amount: '1', tokenIdOnNetwork: '', icon: '', name: '', symbol: '' }
  // An incoming transfer, signed by whoever sent it. It makes the sender a payer and not a payee,
  // and payers are never taken for people the user knows.
  const receive = (from: string): AccountHistoryTx => {
    const receives = [{ ...amounts, from, to: evmAddress }]
    const assetTransfer = { from, to: evmAddress, sends: [], receives }
    const actions = [{ type: EDecodedTxActionType.ASSET_TRANSFER, assetTransfer }]
    const sender = { owner: evmAddress, signer: from, networkId, accountId }
    const status = EDecodedTxStatus.Confirmed
    return {
      id: from,
      isLocalCreated: false,
      decodedTx: { ...sender, txid: from, nonce: 1, actions, status, extraInfo: null },
    }
  }
  const check = (address: string) => service.findLookAlike({ networkId, accountId, address })
  const save = (...senders: string[]) =>
    backgroundApi.simpleDb.localHistory.saveLocalHistoryTxs({
      networkId,
      accountAddress: evmAddress,
      confirmedTxs: senders.map(receive),
    })
  await save(otherAddress)
  // A payer isn't compared with itself: with the same normalized form it is skipped, and there is
  // no other address with these ends.
  expect(await check(otherAddress)).toBeUndefined()
  // By many small payments, anybody can fill the history.
  await save(lookAlike, ...Array.from({ length: 60 }, (_, i) => `0x${String(i).padStart(40, '0')}`))
  // Each of the two is reported as resembling the other, because the history can't tell which came
  // from the thief. isKnown is false since the match was found among payers and not among payees,
  // own accounts or saved recipients.
  expect(await check(lookAlike)).toEqual({ address: getAddress(otherAddress), isKnown: false })
  expect(await check(otherAddress)).toEqual({ address: lookAlike, isKnown: false })
})

it('tells an address from own accounts and saved recipients that have the same ends', async () => {
  const { backgroundApi, service, accountId } = await setUpWithAccount()
  const { serviceAccount, serviceAddressBook } = backgroundApi
  // Keeps 0x and ten digits, puts in twenty zeros and keeps the last ten digits: 12 + 20 + 10 = 42
  // characters, the length of the original.
  const imitate = (original: string) => original.slice(0, 12) + '0'.repeat(20) + original.slice(32)
  const check = async (original: string) => {
    const query = {
      networkId,
      address: imitate(original),
      checkInteractionStatus: true,
      enableWalletName: true,
    }
    const { lookAlike } = await service.queryAddress(query)
    // Own accounts and saved recipients are known whoever sends, so the answer must be the same
    // with and without a sender.
    expect((await service.queryAddress({ ...query, accountId })).lookAlike).toEqual(lookAlike)
    return lookAlike?.address
  }
  const own = await serviceAccount.addImportedAccount({
    input: await encodeSensitiveTextAsync({ text: '01'.repeat(32) }),
    networkId,
  })
  const { address: ownAddress } = own.accounts[0]
  expect(await check(ownAddress)).toBe(getAddress(ownAddress))
  // Whoever held the phone for a moment could have it watch any address.
  const watched = await serviceAccount.addWatchingAccount({ input: imitate(ownAddress), networkId })
  await serviceAccount.saveAccountAddresses({ networkId, account: watched.accounts[0] })
  expect(await check(ownAddress)).toBe(getAddress(ownAddress))
  // evmAddress is merely watched, so an imitation of it resembles nobody whom the user knows. If
  // watched accounts counted, this would name the account from setUpWithAccount.
  expect(await check(evmAddress)).toBeUndefined()
  // A bridge pays from another chain.
  const payer = { ...own.accounts[0], id: 'imported--btc--1', impl: 'btc' }
  // The sender is made to belong to Bitcoin while the address is on Ethereum. The match comes from
  // listTrusted, which goes by the network of the recipient and not by the sender's, hence isKnown
  // is true.
  const findAccount = vi.spyOn(serviceAccount, 'getDBAccount').mockResolvedValue(payer)
  const imitated = { networkId, address: imitate(ownAddress), accountId: payer.id }
  expect(await service.findLookAlike(imitated)).toEqual({ address: getAddress(ownAddress), isKnown: true })
  // The checks below use the real sender again. If the spy stayed, they would get the Bitcoin
  // account for any account id.
  findAccount.mockRestore()

  // Nobody known has these ends yet, so the result below can come from the saved entry alone. That
  // entry is on Polygon and still counts on Ethereum, as listTrusted compares the chain's
  // implementation and not the network id.
  expect(await check(otherAddress)).toBeUndefined()
  const item = { id: 'x', name: 'Exchange', address: otherAddress, networkId: presetNetworksMap.polygon.id }
  vi.spyOn(serviceAddressBook, 'getSafeRawItems').mockResolvedValue({ isSafe: true, items: [item] })
  expect(await check(otherAddress)).toBe(getAddress(otherAddress))
})

it('knows an address in each way to write it', async () => {
  const { backgroundApi, service } = setUp()
  // The saved entry has the prefix bitcoincash: and the query leaves it out. The two texts differ,
  // but their normalized forms are equal, so the address is recognized as the saved one and not
  // reported as an imitation of it.
  const [{ id }, address] = [presetNetworksMap.bch, 'qpm2qsznhks23z7629mms6s4cwef74vcwvy22gdx6a']
  const items = [{ id: 'x', name: 'Friend', address: `bitcoincash:${address}`, networkId: id }]
  vi.spyOn(backgroundApi.serviceAddressBook, 'getSafeRawItems').mockResolvedValue({ isSafe: true, items })
  expect(await service.findLookAlike({ networkId: id, address })).toBeUndefined()
})

it('lets the page answer while it compares thousands of addresses', async () => {
  const { backgroundApi, service } = setUp()
  // On Cardano createFirstLook lets all addresses through, so each of the 4000 has to be
  // normalized. On an EVM network they would be sorted out by their ends first, and the test would
  // measure nothing.
  const { id: networkId } = presetNetworksMap.ada
  const items = Array.from({ length: 4000 }, (_, at) => ({
    id: `${at}`,
    name: '',
    address: `addr${at}`,
    networkId,
  }))
  vi.spyOn(backgroundApi.serviceAddressBook, 'getSafeRawItems').mockResolvedValue({ isSafe: true, items })
  const compare = () => service.findLookAlike({ networkId, address: 'addr' })
  // Loads the chain's code.
  await compare()
  // The timer can fire only when the comparison gives the event loop a turn; awaiting promises
  // that are already settled doesn't do that. If mapInParts worked in one go, the count would stay
  // near zero.
  let answers = 0
  const timer = setInterval(() => (answers += 1), 0)
  await compare()
  clearInterval(timer)
  expect(answers).toBeGreaterThan(10)
})

// The first address is in the old format that Bitcoin uses as well, so it is refused with a
// reason. The second is 64 hex digits without 0x, which is refused on Sui without one.
it.each([
  ['bch', '1BvBMSEYstWetqTFn5Au4m4GFg7xJaNVN2', { problem: 'This address belongs to another network' }],
  ['sui', 'a1'.repeat(32), {}],
] as const)('refuses on %s what may be an address of another network', async (name, address, reason) => {
  const query = { networkId: presetNetworksMap[name].id, address }
  expect(await setUp().service.queryAddress(query)).toEqual({
    input: address,
    validStatus: 'invalid',
    ...reason,
  })
})

it('refuses an address that the user knows from a chain where another key opens it', async () => {
  const { backgroundApi } = createTestBackground()
  const { serviceAccount, serviceAccountProfile, serviceAddressBook, servicePassword } = backgroundApi
  await servicePassword.setPassword(password, EPasswordMode.PASSWORD)
  // Creating the wallet and its accounts may ask for the password. Here nobody can type it in, so
  // the prompt answers at once.
  vi.spyOn(servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  const mnemonic = await encodeSensitiveTextAsync({ text: `${'test '.repeat(11)}junk` })
  const { wallet } = await serviceAccount.createHDWallet({ mnemonic })
  const { eth, polygon, apt: aptos, sui, near, xna: neurai, neon3, fil } = presetNetworksMap
  const own = new Map<string, string>()
  for (const { id } of [eth, neurai, aptos]) {
    const query = { walletId: wallet.id, networkId: id, deriveType: 'default', indexes: [0] }
    const { accounts } = await serviceAccount.addHDOrHWAccountsFn(query)
    own.set(id, accounts[0]?.address ?? '')
  }
  // Sui and Aptos both write an address as 0x and 64 hex digits, so this one passes the format
  // check on either. Only the saved entry tells which chain it is meant for.
  const ann = { id: 'ann', name: 'Ann', address: `0x${'a1'.repeat(32)}`, networkId: sui.id }
  await serviceAddressBook.bulkSetItemsWithUniq([ann], password)
  // Returns the reason if there is one, else the status, so "valid" means that no owner was found
  // on another chain. entryId names the entry being edited, which findEntry then skips.
  const check = async ({ id }: { id: string }, address = '', entryId?: string) => {
    const query = { networkId: id, address, entryId, checkOtherChains: true }
    const { problem, validStatus } = await serviceAccountProfile.queryAddress(query)
    return problem ?? validStatus
  }
  // New accounts are known by their addresses a moment later.
  await vi.waitFor(async () =>
    expect(await check(sui, own.get(aptos.id))).toBe('This is your Aptos address, not one on Sui'),
  )
  expect(await check(aptos, ann.address)).toBe('This is Ann’s Sui address, not one on Aptos')
  expect(await check(neon3, own.get(neurai.id))).toBe('This is your Neurai address, not one on Neo N3')
  // An Ethereum address is well formed on NEAR, too. NEAR isn't among the chains where one key
  // opens the same address, so it is still refused.
  expect(await check(near, own.get(eth.id))).toBe('This is your Ethereum address, not one on NEAR')
  // Her entry may have been on the wrong network.
  expect(await check(aptos, ann.address, ann.id)).toBe('valid')
  // In the remaining cases opensBoth is true, so the owner's chain isn't searched. Sui with Sui,
  // Aptos with Aptos and Polygon with Ethereum have one implementation between them, and Filecoin
  // stands beside EVM in sameKeyImpls.
  expect(await check(sui, ann.address)).toBe('valid')
  expect(await check(aptos, own.get(aptos.id))).toBe('valid')
  for (const network of [polygon, fil]) expect(await check(network, own.get(eth.id))).toBe('valid')
})

it.each([
  ['Bitcoin', presetNetworksMap.lightning, [presetNetworksMap.btc]],
  ['test', presetNetworksMap.tlightning, [presetNetworksMap.tbtc, presetNetworksMap.sbtc]],
])('pays to the own %s address that a Lightning account goes by', async (_coin, lightning, networks) => {
  const { backgroundApi } = createTestBackground()
  const { localDb, serviceAccount, serviceAccountProfile, servicePassword } = backgroundApi
  // Creating a Lightning account asks the server about it, so the answer has to be ready before
  // the account is added.
  answerServerCalls(backgroundApi, { checkLightningAccount: async () => true })
  await servicePassword.setPassword(password, EPasswordMode.PASSWORD)
  vi.spyOn(servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  const mnemonic = await encodeSensitiveTextAsync({ text: `${'test '.repeat(11)}junk` })
  const { wallet } = await serviceAccount.createHDWallet({ mnemonic })
  const query = { walletId: wallet.id, networkId: lightning.id, deriveType: 'default', indexes: [0] }
  const { address = '' } = (await serviceAccount.addHDOrHWAccountsFn(query)).accounts[0] ?? {}
  const owner = { networkId: lightning.id, address, normalizedAddress: address }
  // The address becomes known to the database a moment after the account is created. Without this
  // wait, the recipient could pass simply because its owner isn't recorded yet, and the test would
  // prove nothing.
  await vi.waitFor(async () => expect(await localDb.getAccountNameFromAddress(owner)).toHaveLength(1))
  // The address is found for the Lightning account, but findOwnNetwork leaves Lightning out of the
  // chains it searches. Otherwise, the user's own Bitcoin address would be refused as belonging to
  // another network.
  for (const { id } of networks) {
    const recipient = { networkId: id, address, checkOtherChains: true }
    expect(await serviceAccountProfile.queryAddress(recipient)).toMatchObject({ validStatus: 'valid' })
  }
})

it('minds letter case where no checksum does', async () => {
  const { backgroundApi } = createTestBackground()
  const { serviceAccountProfile, serviceAddressBook, servicePassword } = backgroundApi
  await servicePassword.setPassword(password, EPasswordMode.PASSWORD)
  const { sol, alph } = presetNetworksMap
  const ann = { id: 'ann', name: 'Ann', address: '4cTYJ2EenqyENvKD6o9qA7XYrniHPgbvxj2PFWeU1db7' }
  await serviceAddressBook.bulkSetItemsWithUniq([{ ...ann, networkId: sol.id }], password)
  const check = (address: string, networkId = sol.id) =>
    serviceAccountProfile.queryAddress({ networkId, address, checkInteractionStatus: true })
  const { validStatus, lookAlike } = await check(ann.address)
  expect([validStatus, lookAlike]).toEqual(['valid', undefined])
  const refused = { validStatus: 'invalid', problem: expect.stringContaining('only small or only capital') }
  // In small letters the text still has the right alphabet and length but stands for another key.
  // With no checksum to catch that, a text in a single letter case is refused with a hint.
  expect(await check(ann.address.toLowerCase())).toMatchObject(refused)
  expect(await check('15neqyht9ysry88ukked3jvpenamsu7qktgausrj4nnr5', alph.id)).toMatchObject(refused)
  // Such an address is found much sooner than one in the same case.
  const imitation = '4CtyJ2EenqyENvKD6o9qA7XYrniHPgbvxj2PFWeU1Db7'
  // The imitation differs from the saved address only in the case of letters near both ends. The
  // shortened forms are compared in lower case and match, while the normalized forms keep the case
  // and differ, so it is reported.
  expect(await check(imitation)).toMatchObject({ lookAlike: { address: ann.address, isKnown: true } })
})

it('allows a recipient with the memo that is saved, and without one where none is', async () => {
  const { backgroundApi, service } = setUp()
  const find = vi.spyOn(backgroundApi.serviceAddressBook, 'findItem')
  const read = async (entry: { memo?: string; isAllowListed?: boolean }) => {
    find.mockResolvedValue({ id: 'x', name: 'Exchange', address: otherAddress, networkId, ...entry })
    const query = { networkId, address: otherAddress, enableAddressBook: true }
    return (await service.queryAddress(query)).savedTexts
  }
  // savedTexts tells three cases apart: a memo to fill in, an empty object for an allowed
  // recipient saved without a memo, and undefined for an entry that is neither, about which
  // nothing is promised.
  expect(await read({ memo: '555' })).toMatchObject({ memo: '555' })
  expect(await read({ isAllowListed: true })).toEqual({})
  expect(await read({})).toBeUndefined()
})

it("passes a node's answers on in order, or its first failure", async () => {
  const { service, answer, reply } = setUp()
  const body = [1, 2].map((method) => ({ route: 'rpc', params: { method } }))
  const send = (options = {}) => service.sendProxyRequest({ networkId, body, ...options })
  const answers = [
    { success: true, data: 'a' },
    { success: true, data: 'b' },
  ]
  reply({ data: answers })
  expect(await send()).toEqual(['a', 'b'])
  expect(answer).toHaveBeenCalledWith('proxyWallet', { networkId, body })

  // One failure among the answers rejects the whole call, even though the first succeeded. With
  // returnRawData the caller gets them all as they came and has to look for failures itself.
  const failed = [answers[0], { success: false, error: 'No such method' }]
  reply({ data: failed })
  await expect(send()).rejects.toThrow('No such method')
  expect(await send({ returnRawData: true })).toEqual(failed)

  // A null result is a proper answer, and an error of null is no error. So presence has to be
  // tested and not truth. An answer with neither a result nor an error, as in the last case, is a
  // failure.
  reply({ data: [{ result: null }, { result: 1, error: null }] })
  expect(await send({ isJsonRpc: true })).toEqual([null, 1])
  reply({ data: [{ result: 1 }, { error: { message: 'Reverted' } }] })
  await expect(send({ isJsonRpc: true })).rejects.toThrow(JsonRPCResponseError)
  reply({ data: [{}] })
  await expect(send({ isJsonRpc: true })).rejects.toThrow(ResponseError)
})

it('relays requests for Tron resources', async () => {
  const { backgroundApi, service } = setUp()
  // This path uses callServerRaw, which setUp doesn't replace. It yields the whole envelope, and
  // the service itself reads the code: 0 hands out the data, and 1 throws the message unless the
  // raw envelope was asked for.
  const answer = vi.spyOn(backgroundApi, 'callServerRaw')
  const body = { method: 'post', url: '/api/v1/order/create', data: { a: 1 }, params: {} }
  const send = (options = {}) => service.sendProxyRequestWithTrxRes({ networkId, body, ...options })
  answer.mockResolvedValue({ envelope: { code: 0, message: '', data: 'done' } })
  expect(await send()).toBe('done')
  expect(answer).toHaveBeenCalledWith('proxyTronResources', { networkId, ...body })
  const refusal = { code: 1, message: 'Sold out', data: null }
  answer.mockResolvedValue({ envelope: refusal })
  await expect(send()).rejects.toThrow('Sold out')
  expect(await send({ returnRawData: true })).toEqual(refusal)
})

it('stores values over all networks in dollars, and completes only what is known', async () => {
  const { service, values } = setUp()
  // The rate says how many euros one dollar is worth, so euros are divided by it to get dollars: 4
  // / 0.8 = 5.
  await currencyPersistAtom.set({ currencyMap: { eur: { id: 'eur', unit: '€', value: '0.8' } } })
  const accountId = 'hd-1--0'
  type Options = { currency: string; updateAll?: boolean; partKeys?: string[] }
  const update = (value: Record<string, string>, options: Options) =>
    service.updateAllNetworkAccountValue({ accountId, value, ...options })
  const getStored = async () => (await values.getAllNetworkAccountsValue({ accounts: [{ accountId }] }))[0]

  await expect(update({ a: '1' }, { currency: 'xyz', updateAll: true })).rejects.toThrow('Currency not found')
  // A partial update can't create an entry. Nothing is stored yet, and a total built from one
  // network would pass for the whole account.
  await update({ a: '1' }, { currency: 'usd' })
  expect(await getStored()).toBeUndefined()

  // This replaces everything with a: 5 and b: 1.25 in dollars. The partial update that follows
  // changes b to 2 and leaves a alone.
  await update({ a: '4', b: '1' }, { currency: 'eur', updateAll: true })
  await update({ b: '2' }, { currency: 'usd' })
  expect(await getStored()).toEqual({ accountId, value: { a: '5', b: '2' }, currency: 'usd' })
  await update({ b: '2' }, { currency: 'usd', partKeys: ['b'] })
  expect((await getStored())?.partKeys).toEqual(['b'])
})

it('lets the value on a single network only rise', async () => {
  const { service, values } = setUp()
  const accountId = 'imported--60--a'
  const update = async (value: string, currency = 'usd') => {
    await service.updateAccountValueForSingleNetwork({ accountId, value, currency })
    return (await values.getAccountsValue({ accounts: [{ accountId }] }))[0]?.value
  }
  // With no value stored there is nothing to raise, so the first update is dropped.
  expect(await update('10')).toBeUndefined()
  await service.updateAccountValue({ accountId, value: '12', currency: 'usd' })
  // 9.5 is less than 12 as a number but greater as a text, so the values must be compared as
  // numbers. A larger number in another currency than the stored one changes nothing either, while
  // 100 dollars does.
  expect(await update('9.5')).toBe('12')
  expect(await update('100', 'eur')).toBe('12')
  expect(await update('100')).toBe('100')
})

it('asks for account details with address and key', async () => {
  const { service, accountId } = await setUpWithAccount()
  const vault = await vaultFactory.getVault({ networkId, accountId })
  const fetch = vi
    .spyOn(vault, 'fetchAccountDetails')
    .mockResolvedValueOnce({ data: { data: { address: evmAddress, balance: '7' } } })
  // Adds a total to the details it is given. Finding both balances in the result shows that the
  // service passes the fetched details through this step and returns what comes out.
  vi.spyOn(vault, 'fillAccountDetails').mockImplementation(async ({ accountDetails }) => ({
    ...accountDetails,
    totalBalance: '7',
  }))
  const request = { accountId, networkId, withNonce: true }
  expect(await service.fetchAccountDetails(request)).toMatchObject({ balance: '7', totalBalance: '7' })
  // The letter case of the stored address isn't what this test is about, so either spelling is
  // accepted.
  const accountAddress = expect.stringMatching(new RegExp(evmAddress, 'i'))
  expect(fetch).toHaveBeenCalledWith(expect.objectContaining({ ...request, accountAddress }))
})

it('names the wallet that signs where several have the address', async () => {
  const { backgroundApi, service } = await setUpWithAccount()
  const owner = (accountId: string, walletName: string) => ({
    accountId,
    walletName,
    accountName: 'One',
    order: 0,
  })
  vi.spyOn(backgroundApi.serviceAccount, 'getAccountNameFromAddress').mockResolvedValue([
    owner('watching--60--a', 'Watched'),
    owner('hw-1--0', 'Device'),
    owner('qr-1--0', 'Air gap'),
  ])
  const query = { networkId, address: evmAddress, enableWalletName: true, skipValidateAddress: true }
  // The watched account comes first in the list but can't sign, so the hardware wallet after it is
  // named. When the sender is from the wallet qr-1, that wallet's owner is preferred, though the
  // account ids differ after the wallet's part.
  expect(await service.queryAddress(query)).toMatchObject({ walletAccountName: 'Device / One' })
  expect(await service.queryAddress({ ...query, accountId: "qr-1--m/44'/60'/0'/0/0" })).toMatchObject({
    walletAccountName: 'Air gap / One',
  })
})
