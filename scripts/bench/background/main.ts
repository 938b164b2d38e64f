/*
 * Runs thirteen measurements one after the other on a single `BackgroundApi`, each setting a call
 * of the wallet beside similar work done by bare libraries, and puts all results into the page's
 * title at the end. They share the password, one wallet with its phrase, and `bareKey`, and they
 * work on a database that fills up on the way. So the order counts: the password is set before
 * anything else, and a later measurement finds what earlier ones stored.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { hmac } from '@noble/hashes/hmac.js'
import { sha512 } from '@noble/hashes/sha2.js'
import { HDKey } from '@scure/bip32'
import { generateMnemonic, mnemonicToSeedSync, mnemonicToSeedWebcrypto } from '@scure/bip39'
import { wordlist } from '@scure/bip39/wordlists/english.js'
import { openDB } from 'idb'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { buildSyncItem } from '@background/services/cloudSync/items/buildSyncItem'
import { createItemSeal } from '@background/services/cloudSync/seal/createItemSeal'
import { clearDerivedKeys, encodeSensitiveTextAsync, encryptImportedCredential } from '@secret/index'
import { mnemonicToIcarusKey } from '@secret/phrasesAndKeys'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { EPasswordMode } from '@shared/enums/password'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { decrypt, encrypt, stretch } from './bareCrypto'
import { compare } from './compare'
import { compareImport } from './compareImport'
import { comparePayments } from './comparePayments'
import { deriveCardanoKeys } from './deriveCardano'

const encode = (text: string) => encodeSensitiveTextAsync({ text })
const [password, otherPassword] = [await encode('a first password'), await encode('a second password')]
const backgroundApi = new BackgroundApi()
const { localDb, serviceAccount, serviceAddressBook, serviceBatchCreateAccount, servicePassword, simpleDb } =
  backgroundApi
// No server answers here, and without its list each call would ask for it anew.
const { ada, btc, eth, sol } = presetNetworksMap
await simpleDb.serverNetwork.upsertServerNetworks({ networkInfos: [ada, btc, eth, sol] })
await servicePassword.setPassword(password, EPasswordMode.PASSWORD)

const unlock = await compare({
  // `compare` runs this before each round without timing it, so that no round starts with the
  // password cached by the one before.
  prepare: () => servicePassword.clearCachedPassword(),
  ours: () => servicePassword.verifyPassword({ password }),
  bare: stretch,
})

// With the password that is asked for on the way.
const bareKey = await stretch()
const createWallet = await compare({
  prepare: () => servicePassword.clearCachedPassword(),
  ours: async () => {
    await servicePassword.verifyPassword({ password })
    // A new phrase in each round, so that no round meets a wallet that is stored already.
    await serviceAccount.createHDWallet({ mnemonic: await encode(generateMnemonic(wordlist)) })
  },
  // One stretching, one seed, one account's path and one encryption. The derived key is dropped,
  // as only the time counts.
  bare: async () => {
    const key = await stretch()
    const seed = await mnemonicToSeedWebcrypto(generateMnemonic(wordlist))
    HDKey.fromMasterSeed(seed).derive("m/86'/0'/0'")
    await encrypt(key, new Uint8Array(seed))
  },
  pauseMs: 100,
})

/**
 * The calls below get copies, so this list stays the same whatever they do with their argument.
 */
const indexes = Array.from({ length: 20 }, (_, index) => index)
/**
 * Kept in plain form, because the bare sides derive their keys from the same phrase as this
 * wallet.
 */
const phrase = generateMnemonic(wordlist)
const { wallet } = await serviceAccount.createHDWallet({ mnemonic: await encode(phrase) })
const root = HDKey.fromMasterSeed(mnemonicToSeedSync(phrase))
const derive20Accounts = await compare({
  ours: () =>
    serviceAccount.prepareHdOrHwAccounts({
      walletId: wallet.id,
      networkId: 'evm--1',
      deriveType: 'default',
      indexes: [...indexes],
    }),
  bare: async () => {
    // The accounts differ in the last step only, so the four steps before it are taken once: 4 +
    // 20 = 24 derivations instead of 20 × 5 = 100.
    const parent = root.derive("m/44'/60'/0'/0")
    return indexes.map((index) => parent.deriveChild(index).publicKey)
  },
})

const hundred = Array.from({ length: 100 }, (_, index) => index)
const preview100Accounts = await compare({
  prepare: () => serviceBatchCreateAccount.prepareBatchCreate(),
  ours: () =>
    serviceBatchCreateAccount.previewBatchBuildAccounts({
      walletId: wallet.id,
      networkId: 'evm--1',
      deriveType: 'default',
      indexes: hundred,
      saveToCache: true,
    }),
  bare: async () => {
    const parent = root.derive("m/44'/60'/0'/0")
    return hundred.map((index) => parent.deriveChild(index).publicKey)
  },
})

/**
 * Cuts the 64 bytes of an HMAC-SHA512 into the private key and the chain code for the next step.
 */
const split = (digest: Uint8Array) => [digest.subarray(0, 32), digest.subarray(32)] as const
const deriveEd25519 = ([key, code]: ReturnType<typeof split>, index: number) => {
  // The index as four big-endian bytes, with the top bit set for a hardened step. Only the lower
  // two carry it, so it must stay below 65,536: 501 becomes 0x80, 0, 0x01, 0xf5.
  const hardened = Uint8Array.of(0x80, 0, index >> 8, index & 0xff)
  // The zero byte fills the 32-byte key up to the 33 bytes that SLIP-0010 hashes for a hardened
  // child.
  return split(hmac(sha512, code, Uint8Array.of(0, ...key, ...hardened)))
}
const ed25519Root = split(hmac(sha512, new TextEncoder().encode('ed25519 seed'), mnemonicToSeedSync(phrase)))
const derive20SolanaAccounts = await compare({
  ours: () =>
    serviceAccount.prepareHdOrHwAccounts({
      walletId: wallet.id,
      networkId: 'sol--101',
      deriveType: 'default',
      indexes: [...indexes],
    }),
  bare: async () => {
    // The path is m/44'/501'/index'/0'. Its first two steps are shared and two more follow for
    // each account, so a round takes 2 + 20 × 2 = 42 steps.
    const parent = deriveEd25519(deriveEd25519(ed25519Root, 44), 501)
    return indexes.map((index) => ed25519.getPublicKey(deriveEd25519(deriveEd25519(parent, index), 0)[0]))
  },
})

/**
 * Made once and outside the timing, so that the bare side measures the steps from the root only.
 */
const cardanoRoot = await mnemonicToIcarusKey(phrase)
const derive20CardanoAccounts = await compare({
  ours: () =>
    serviceAccount.prepareHdOrHwAccounts({
      walletId: wallet.id,
      networkId: 'ada--0',
      deriveType: 'default',
      indexes: [...indexes],
    }),
  // Each index starts from the root again: three steps to the account and two to each of two keys,
  // so 7 × 20 = 140 in a round.
  bare: async () => indexes.map((index) => deriveCardanoKeys({ root: cardanoRoot, index })),
})

/**
 * The wallet's names of the derivation types, with the purpose that opens the path of each:
 * `default` stands for m/49'/0'.
 */
const bitcoinTypes = { BIP86: 86, default: 49, BIP84: 84, BIP44: 44 }
const derive20AccountsInFourTypes = await compare({
  ours: async () => {
    for (const deriveType of Object.keys(bitcoinTypes)) {
      const params = { walletId: wallet.id, networkId: 'btc--0', deriveType, indexes: [...indexes] }
      await serviceAccount.prepareHdOrHwAccounts(params)
    }
  },
  bare: async () => {
    const parents = Object.values(bitcoinTypes).map((purpose) => root.derive(`m/${purpose}'/0'`))
    // Adding 0x80000000 makes the account's step hardened. In this library `m` is the key that
    // `derive` is called on, so index 3 of BIP84 ends at m/84'/0'/3'/0/0.
    return parents.flatMap((parent) =>
      indexes.map((index) => parent.deriveChild(0x80000000 + index).derive('m/0/0').publicKey),
    )
  },
})

const import20Accounts = await compareImport(backgroundApi)

const payWith1000Coins = await comparePayments()

const db = await localDb.ready
/**
 * Encrypted once and stored under many ids, as only the number of records matters.
 */
const credential = await encryptImportedCredential({ credential: { privateKey: '11'.repeat(32) }, password })
await db.write((tx) => {
  // Fills the store up to 200, counting what the wallets above left there: with 30 present, 170
  // are added, and with 200 or more none.
  const missing = 200 - tx.count({ store: 'Credential' })
  for (let at = 0; at < missing; at++) {
    tx.add({ store: 'Credential', record: { id: `imported--60--${at}`, credential } })
  }
})
const passwords = [password, otherPassword]
const secret = new Uint8Array(80)
const encrypted = await encrypt(bareKey, secret)
const reencrypt200Credentials = await compare({
  prepare: clearDerivedKeys,
  ours: async () => {
    const [oldPassword = '', newPassword = ''] = passwords
    await localDb.updatePassword({ oldPassword, newPassword })
    // The password just set is the old one of the next round, so the two change places each time.
    passwords.reverse()
  },
  // Stretches twice, for the old and the new password. The first key is dropped, because
  // `encrypted` was made with `bareKey`.
  bare: async () => {
    await stretch()
    const newKey = await stretch()
    const moveOne = async () => encrypt(newKey, new Uint8Array(await decrypt(bareKey, encrypted)))
    await Promise.all(Array.from({ length: 200 }, moveOne))
  },
})

const accounts = Array.from({ length: 10_000 }, (_, at) => ({
  id: `watching--60--0x${at.toString(16).padStart(40, '0')}`,
  name: `Account ${at}`,
  type: EDBAccountType.SIMPLE,
  path: '',
  coinType: '60',
  impl: 'evm',
  pub: '',
  address: `0x${at.toString(16).padStart(40, '0')}`,
  addresses: {},
}))
await localDb.addAccountsToWallet({ walletId: 'watching', accounts })
/**
 * The store has no key path, so each `put` below must name the account's id as the key.
 */
const bareDb = await openDB('Bare', 1, { upgrade: (opened) => void opened.createObjectStore('accounts') })
const { store, done } = bareDb.transaction('accounts', 'readwrite')
// All writes are issued without a pause, since an IndexedDB transaction closes once it has nothing
// to do. `done` settles when it has been committed.
await Promise.all([...accounts.map((account) => store.put(account, account.id)), done])
const read10000Accounts = await compare({
  ours: () => localDb.getAllAccounts(),
  bare: () => bareDb.getAll('accounts'),
})

const recipients = accounts
  .slice(0, 500)
  .map(({ id, name, address }) => ({ id, name, address, networkId: 'evm--1' }))
// The first password is in force again: `compare` ran the change eight times, once to warm up and
// seven times measured, and an even number ends where it began. An even `rounds` there would break
// this.
await servicePassword.verifyPassword({ password })
await serviceAddressBook.bulkSetItemsWithUniq(recipients, password)
// Any stretching of the password would take as long as the bare one.
const open500Recipients = await compare({
  prepare: () => {
    // Forgets what an earlier call may have noted here, so that each round starts alike.
    serviceAddressBook.verifyHashTimestamp = undefined
  },
  ours: () => serviceAddressBook.getSafeItems({ password }),
  bare: stretch,
})

const { IndexedAccount: dataType } = EVudadCloudSyncDataType
const items = await Promise.all(
  Array.from({ length: 2000 }, (_, index) => {
    const indexedAccount = { id: '', idHash: '', walletId: wallet.id, index, name: `Account ${index}` }
    return buildSyncItem({ target: { dataType, targetId: '', wallet, indexedAccount }, dataTime: 1 })
  }),
)
const seal = await createItemSeal({
  masterPasswordUUID: 'id',
  securityPasswordR1: 'secret',
  vudadAccountSalt: 'salt',
})
const nameKey = await crypto.subtle.generateKey({ name: 'HMAC', hash: 'SHA-256' }, false, ['sign'])
const content = new Uint8Array(300)
const seal2000SyncItems = await compare({
  // `item &&` lets an entry pass for which `buildSyncItem` gave nothing. Each of the others is
  // sealed first, and the result is then written in the server's form.
  ours: () => Promise.all(items.map(async (item) => item && seal.writeServerItem(await seal.sealItem(item)))),
  // For each item one encryption of 300 bytes and one signature over 64, all 2000 started together
  // as on the other side.
  bare: () =>
    Promise.all(
      items.map(async () => [
        await encrypt(bareKey, content),
        await crypto.subtle.sign('HMAC', nameKey, content.subarray(0, 64)),
      ]),
    ),
})

// Set last, so a measurement that throws leaves the title without results. The names must match
// `allowedRatios` in background.mjs: a ratio without a limit there is compared with `undefined`
// and counts as too slow.
document.title = JSON.stringify({
  unlock,
  createWallet,
  derive20Accounts,
  preview100Accounts,
  derive20SolanaAccounts,
  derive20CardanoAccounts,
  derive20AccountsInFourTypes,
  import20Accounts,
  payWith1000Coins,
  reencrypt200Credentials,
  read10000Accounts,
  open500Recipients,
  seal2000SyncItems,
})
